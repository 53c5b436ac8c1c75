import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono } from 'hono';

/** Serves the exported browser application; its own addresses all lead to index.html. */
export function serveSite(app: Hono, root: string) {
  // Compressed, where there is such a file beside it.
  app.get('*', serveStatic({ root, precompressed: true }));
  const index = serveStatic({ root, path: 'index.html', precompressed: true });
  app.get('*', (context, next) => {
    const isPage = !/^\/(api|cdn|local)\/|\.\w+$/.test(context.req.path);
    return isPage && context.req.header('accept')?.includes('text/html') ? index(context, next) : next();
  });
}
