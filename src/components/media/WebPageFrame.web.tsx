import { useEffect, useEffectEvent, useId, useRef } from 'react';
import type { WebPageFrameProps } from './WebPageFrame';

/**
 * The page may run scripts and post forms, but never navigate the application's own window. A page from another host
 * may use its own storage, which card issuers need. A page from the application's host may not, since the session is
 * stored there.
 */
function permissions(url: string): string {
  const isForeign = new URL(url).origin !== location.origin;
  const basic = 'allow-scripts allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox';
  return isForeign ? `${basic} allow-same-origin` : basic;
}

/** The iframe with the page. Browsers hide the title of a frame, so the platform's pages send it as a message. */
export function WebPageFrame({ url, post, onTitle, onEnd }: WebPageFrameProps) {
  const name = useId();
  const frame = useRef<HTMLIFrameElement>(null);
  const form = useRef<HTMLFormElement>(null);
  const isSent = useRef(!post);

  const hear = useEffectEvent(({ source, data }: MessageEvent) => {
    const isFromPage = source !== null && source === frame.current?.contentWindow;
    if (isFromPage && typeof data?.title === 'string') onTitle?.(data.title);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  useEffect(() => {
    isSent.current = true;
    form.current?.submit();
  }, []);

  const end = () => {
    // The empty frame also fires "load", before the form is posted into it.
    if (isSent.current) onEnd(navigator.onLine ? 'ready' : 'failed');
  };

  return (
    <>
      <iframe
        ref={frame}
        name={name}
        title="Web page"
        src={post ? undefined : url}
        sandbox={permissions(url)}
        allow="autoplay; fullscreen"
        onLoad={end}
        style={{ flex: 1, minHeight: 0, width: '100%', border: 0 }}
      />
      {post && (
        <form ref={form} action={url} method="post" target={name} hidden>
          {[...new URLSearchParams(post)].map(([field, value]) => (
            <input key={field} type="hidden" name={field} value={value} />
          ))}
        </form>
      )}
    </>
  );
}
