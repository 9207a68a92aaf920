import { appConfig } from '../config';

/** Resources that the online platform, or this installation in its place, publishes. */
export interface PublicResourceConfig {
  /** Base that relative resource paths are appended to. Ends in "/". */
  oss: string;
}

const STORED = 'saas_public_config';

let current: Partial<PublicResourceConfig> = {};

/** The public resource base, or empty text as long as there is none. */
export const resourceBase = () => current.oss ?? '';

/**
 * Takes the stored copy when there is one and refreshes it in the background, so that a venue without a network starts at once.
 * Without a copy the page has to wait for the configuration, and fails without it.
 */
export async function loadPublicResourceConfig(): Promise<void> {
  current = readStored();
  const refreshed = fetchConfig().then((config) => {
    localStorage.setItem(STORED, JSON.stringify(config));
    current = config;
  });
  try {
    if (current.oss) refreshed.catch((error) => console.warn('云端资源配置更新失败', error));
    else await refreshed;
  } catch (error) {
    console.error(error);
    throw new Error('云端资源配置获取失败，请联网后重新打开', { cause: error });
  }
}

/** An address that begins with neither "http://" nor "https://" is taken relative to the public resource base. */
export async function fetchResource(address: string, timeout: number): Promise<string> {
  const url = /^https?:\/\//i.test(address) ? address : resourceBase() + address;
  try {
    const response = await fetch(url, timeout ? { signal: AbortSignal.timeout(timeout) } : undefined);
    if (!response.ok) throw new Error(`HTTP ${response.status}`);
    return await response.text();
  } catch (error) {
    const late = error instanceof DOMException && error.name === 'TimeoutError';
    throw new Error(`${late ? '资源加载超时' : '资源加载失败'}: ${url}`, { cause: error });
  }
}

async function fetchConfig(): Promise<PublicResourceConfig> {
  const script = await fetchResource(`${appConfig.cloudAPI}zq/api.common/jsconfig`, 2000);
  // The answer is a script. Its one field that we need is read as text; nothing of it runs.
  const oss = /saas_public_config[^]*?\boss\b["']?\s*:\s*(["'])(.+?)\1/.exec(script)?.[2].replaceAll('\\/', '/');
  if (!oss) throw new Error('云端资源配置缺少 oss 域名');
  return { oss };
}

function readStored(): Partial<PublicResourceConfig> {
  try {
    return JSON.parse(localStorage.getItem(STORED) ?? '{}') ?? {};
  } catch (error) {
    console.warn('本地资源配置无法读取', error);
    return {};
  }
}
