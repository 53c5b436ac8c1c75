import { html } from 'hono/html';

type Markup = ReturnType<typeof html>;

/**
 * A plain page for small screens. Build its content with `html`, which escapes the values. The page sends its
 * title to the application, which can't read it from a frame.
 */
export async function page(title: string, content: Markup | Markup[]) {
  const document = await html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <title>${title}</title>
    <style>
      body { margin: 0 auto; padding: 24px 20px 48px; max-width: 640px; color: #222; font: 16px/1.5 system-ui, sans-serif; }
      h1 { color: #11448d; font-size: 26px; line-height: 1.2; }
      h2 { margin: 28px 0 4px; font-size: 18px; }
      p { margin: 0 0 12px; }
      article { margin: 12px 0; padding: 14px 16px; border-radius: 12px; background: #f2f5fa; overflow-wrap: anywhere; }
      small { color: #667; }
      input, button { padding: 8px 12px; font: inherit; }
    </style>
  </head>
  <body>
    <h1>${title}</h1>
    ${content}
    <script>parent.postMessage({ title: document.title }, '*');</script>
  </body>
</html>`;
  return new Response(String(document), {
    headers: { 'Content-Type': 'text/html; charset=utf-8' },
  });
}
