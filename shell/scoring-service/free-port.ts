import { once } from 'node:events';
import net from 'node:net';
import { setTimeout as delay } from 'node:timers/promises';

/**
 * Fails when another program holds the port: the service could never get it, and the user would wait half a minute to be told so.
 * A service whose shell was killed a moment ago gets a second to end.
 */
export async function requireFreePort(port: number): Promise<void> {
  for (let attempt = 0; !(await isFree(port)); attempt++) {
    if (attempt === 10)
      throw new Error(`端口 ${port} 已被其他程序占用。请先退出该程序（可能是上次未退出的 vi_zurev.exe），再启动澜评台。`);
    await delay(100);
  }
}

async function isFree(port: number): Promise<boolean> {
  const server = net.createServer().listen(port);
  try {
    await once(server, 'listening');
  } catch {
    return false;
  }
  server.close();
  await once(server, 'close');
  return true;
}
