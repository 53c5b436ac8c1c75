import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { features } from './features';
import { Platform } from './platform';

export { Platform } from './platform';

interface Settings {
  /** 0 takes a free one. */
  port?: number;
  host?: string;
}

export async function startPlatform({ port = 0, host = '127.0.0.1' }: Settings = {}) {
  if (process.env.NODE_ENV === 'production') {
    throw new Error('The local platform is for development only.');
  }
  const platform = new Platform(features);
  const server = createAdaptorServer({ fetch: platform.app.fetch });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;
  return {
    url: `http://${host}:${address.port}`,
    port: address.port,
    platform,
    close: () => new Promise<void>((resolve) => server.close(() => resolve())),
  };
}
