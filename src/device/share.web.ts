import { notify } from '#/core/notices/notify';
import { copyText } from './clipboard';
import type { Shared } from './share';

/** Where a browser has no share sheet, the text is copied, ready to be pasted elsewhere. */
export async function share({ title, message, url }: Shared): Promise<void> {
  if (navigator.share) {
    await navigator.share({ title, text: message, url: url || undefined }).catch(() => {});
    return;
  }
  const text = [message, url].filter(Boolean).join('\n');
  if (await copyText(text)) notify.toast('Copied');
}
