import { once } from 'node:events';
import net, { type AddressInfo } from 'node:net';
import { expect, it } from 'vitest';
import { requireFreePort } from './free-port';

it.concurrent.each(['127.0.0.1', '0.0.0.0', '::'])(
  'says that another program holds the port on %s, and waits for one that is just ending',
  async (host) => {
    const other = net.createServer().listen(0, host);
    await once(other, 'listening');
    const { port } = other.address() as AddressInfo;
    await expect(requireFreePort(port)).rejects.toThrow(`端口 ${port} 已被其他程序占用`);
    setTimeout(() => other.close(), 200);
    await requireFreePort(port);
  },
);
