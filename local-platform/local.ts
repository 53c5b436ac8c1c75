/*
 * Gives developers and tests a view into the running platform and control over it. Some routes
 * show sent messages and received requests; others reset the state, publish events, cut realtime
 * connections or set up faults. They work directly on the platform that serves the application, so
 * their effects show there at once.
 */
import { html } from 'hono/html';
import type { Fault } from './faults';
import { page } from './pages';
import type { Feature } from './platform';
import { refuse } from './responses';

/**
 * These routes work without signing in.
 */
const open = { auth: false } as const;

/** Addresses for development and tests. README.md explains them. */
export const local: Feature = platform => {
  platform.get('/local/outbox', open, () => {
    // `slice(11, 19)` keeps the time of day of an ISO time, such as 09:15:30.
    const messages = platform.state.outbox.map(
      ({ to, text, time }) =>
        html`<article><small>${time.slice(11, 19)} to ${to}</small><br>${text}</article>`,
    );
    return page('Outbox', messages.length ? messages : html`<p>No messages yet.</p>`);
  });
  platform.get('/local/outbox.json', open, () => platform.state.outbox);

  platform.get('/local/requests.json', open, () => platform.state.requests);

  platform.post('/local/form', open, ({ body }) =>
    page(
      'Received',
      Object.entries(body).map(
        ([name, value]) => html`<article><small>${name}</small><br>${value}</article>`,
      ),
    ),
  );

  platform.post('/local/files', open, ({ body }) => ({ name: platform.keepFile(body.file as File) }));

  platform.post('/local/reset', open, () => platform.reset());

  platform.post('/local/publish', open, request => {
    const { data } = request.body;
    // `typeof null` is "object" too, so the first check is needed to refuse null.
    if (!data || typeof data !== 'object') throw refuse(422, 'The data field must be a record.');
    platform.publish(request.text('channel'), request.text('event'), data);
  });
  platform.post('/local/disconnect', open, () => platform.realtime.disconnect());

  platform.post('/local/faults', open, request => {
    // `path` comes last, so the value read by `request.text` replaces the one from the body.
    platform.state.faults.push({ ...request.body, path: request.text('path') } as Fault);
  });
  platform.delete('/local/faults', open, () => {
    platform.state.faults = [];
  });
};
