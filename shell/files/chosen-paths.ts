import path from 'node:path';

export interface ChosenPaths {
  add(chosen: string): string;
  /** Answers the path in full. Fails unless the user chose exactly this. */
  requireChosen(wanted: string): string;
  /** The same for a place to write to: it can also lie in a chosen folder. */
  requireTarget(wanted: string): string;
}

/** The files and folders that the user chose in a dialog of this run. Pages may name no others. */
export function createChosenPaths(): ChosenPaths {
  const chosen = new Set<string>();

  function require(wanted: string, orAround: boolean): string {
    const file = path.resolve(String(wanted));
    let place = file;
    while (orAround && !chosen.has(place) && place !== path.dirname(place)) place = path.dirname(place);
    if (!chosen.has(place)) throw new Error(`请先在对话框中选择：${wanted}`);
    return file;
  }

  return {
    add(file) {
      chosen.add(path.resolve(file));
      return file;
    },
    requireChosen: (wanted) => require(wanted, false),
    requireTarget: (wanted) => require(wanted, true),
  };
}
