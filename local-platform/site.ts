import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono } from 'hono';

/** Serves the exported browser application; its own addresses all lead to index.html. */
export function serveSite(app: Hono, root: string) {
  app.get('*', serveStatic({ root }));
  const index = serveStatic({ root, path: 'index.html' });
  app.get('*', (context, next) => {
    const isPage = !/^\/(api|cdn|local)\/|\.\w+$/.test(context.req.path);
    return isPage && context.req.header('accept')?.includes('text/html') ? index(context, next) : next();
  });
}
