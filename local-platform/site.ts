import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono } from 'hono';

/** Serves the exported web application. All its routes return index.html. */
export function serveSite(app: Hono, root: string) {
  // `precompressed` sends the compressed copy of a file if there is one.
  app.get('*', serveStatic({ root, precompressed: true }));
  const index = serveStatic({ root, path: 'index.html', precompressed: true });
  app.get('*', (context, next) => {
    const isPage = !/^\/(api|cdn|local)\/|\.\w+$/.test(context.req.path);
    return isPage && context.req.header('accept')?.includes('text/html') ? index(context, next) : next();
  });
}
