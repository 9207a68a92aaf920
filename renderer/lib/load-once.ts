const loads = new Map<string, Promise<unknown>>();

/**
 * A cache for the life of the page: a thing is fetched once, however many ask for it at the same time. `key` names the thing and every
 * parameter that it depends on. A failure reaches all who wait for it and is then forgotten, so that the next one to ask tries again.
 */
export function loadOnce<Result>(key: string, fetch: () => Promise<Result>): Promise<Result> {
  const running = loads.get(key);
  if (running) return running as Promise<Result>;
  const load = fetch();
  loads.set(key, load);
  load.catch(() => loads.get(key) === load && loads.delete(key));
  return load;
}

/** The next to ask fetches anew. */
export const forgetLoad = (key: string) => loads.delete(key);
