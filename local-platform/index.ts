import type { Server } from 'node:http';
import { createSecureServer } from 'node:http2';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { features } from './features';
import { Platform } from './platform';
import { serveSite } from './site';

interface Settings {
  /** 0 picks a free port. */
  port?: number;
  host?: string;
  /** The folder of the exported browser application, to serve it from the same address. */
  site?: string;
  /** With a certificate the server uses HTTP/2, as the real platform may. */
  certificate?: { key: string; cert: string };
}

export async function startPlatform({ port = 0, host = '127.0.0.1', site, certificate }: Settings = {}) {
  if (process.env.NODE_ENV === 'production') {
    throw new Error('The local platform is for development only.');
  }
  const platform = new Platform(features);
  if (site) serveSite(platform.app, site);
  const { fetch } = platform.app;
  const server = createAdaptorServer(
    certificate
      ? { fetch, createServer: createSecureServer, serverOptions: { ...certificate, allowHTTP1: true } }
      : { fetch },
  ) as Server;
  // Browsers silently repeat a request when a reused connection breaks, which would hide a dropped response.
  // So each connection serves only one request.
  server.maxRequestsPerSocket = 1;
  platform.sockets.attach(server);
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;
  return {
    url: `${certificate ? 'https' : 'http'}://${host}:${address.port}`,
    port: address.port,
    platform,
    close: () =>
      new Promise<void>(resolve => {
        server.close(() => resolve());
        platform.sockets.disconnect();
        server.closeAllConnections?.();
      }),
  };
}
