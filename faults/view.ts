/** What the page has shown and sent, recorded for the checks. */

interface Seen {
  /** Each request, with the topmost scene at that time. */
  sent: { method: string; url: string; scene: string }[];
  said: string[];
  pending: number;
}

declare global {
  interface Window {
    seen: Seen;
  }
}

/** Runs in the page before the application starts. Records its requests and its messages. */
export function watch(): void {
  if (window !== window.top) return;
  const seen: Seen = { sent: [], said: [], pending: 0 };
  window.seen = seen;
  const note = (method: string, url: string) => {
    const scene = [...document.querySelectorAll<HTMLElement>('[data-scene]')].at(-1)?.dataset.scene ?? '';
    seen.sent.push({ method, url: new URL(url, location.href).href, scene });
    seen.pending += 1;
    return () => {
      seen.pending -= 1;
    };
  };
  const { fetch } = window;
  window.fetch = (input, init) => {
    const end = note(init?.method ?? 'GET', input instanceof Request ? input.url : String(input));
    const response = fetch(input, init);
    response.then(end, end);
    return response;
  };
  // File uploads use XMLHttpRequest.
  const { open } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.open = function (method: string, url: string) {
    this.addEventListener('loadstart', () => this.addEventListener('loadend', note(method, url)));
    return open.call(this, method, url, true);
  };
  let shown: string[] = [];
  /** Records a message when it appears, and not again while it stays. */
  const listen = () => {
    const notices = document.querySelectorAll<HTMLElement>('[role=alertdialog],[role=alert],[role=status]');
    const texts = [...notices].map(({ innerText }) => innerText.trim().replace(/\s+/g, ' ')).filter(Boolean);
    seen.said.push(...texts.filter(text => !shown.includes(text)));
    shown = texts;
  };
  new MutationObserver(listen).observe(document, { childList: true, subtree: true, characterData: true });
}

/** Runs in the page. */
export function lookAround() {
  const isVisible = (element: Element) =>
    element.checkVisibility({ visibilityProperty: true, opacityProperty: true });
  const all = (selector: string, within: ParentNode = document) =>
    [...within.querySelectorAll<HTMLInputElement>(selector)].filter(isVisible);
  const scenes = [...document.querySelectorAll<HTMLElement>('[data-scene]')];
  const scene = scenes.at(-1);
  return {
    scene: scene?.dataset.scene ?? '',
    depth: scenes.length,
    lines: (scene?.innerText ?? '').split(/\s*\n\s*/).filter(Boolean),
    isBlank: !document.getElementById('root')?.innerText.trim(),
    dialogs: all('[role=dialog],[role=alertdialog]').map(({ ariaLabel, role }) => `${role} ${ariaLabel}`),
    spinners: all('[role=progressbar]:not([aria-valuenow]),[data-testid=arriving]').length,
    buttons: all('[role=button]', scene).map(button => button.ariaLabel || button.innerText.trim()),
    entries: all('input:not([type=password]),textarea', scene).map(({ ariaLabel, placeholder, value }) => ({
      name: ariaLabel || placeholder,
      value,
    })),
  };
}

export type View = ReturnType<typeof lookAround>;

/** Only the first lines are compared, because long lists don't always draw the same rows below the window. */
const HEAD = 14;
/** Times change from one try to the next, so they aren't compared. */
const TIME =
  /(\d{4}-\d\d-\d\d )?\d\d:\d\d(:\d\d)?|(a few|an?|\d+) (second|minute|hour)s? ago|\d+h \d+m \d+s|(\d+[dhm]:)+(\d+s)?|^\d\d$/g;
const steady = ({ lines }: View) => lines.map(line => line.replace(TIME, '*'));

/** Returns how a view differs from the one without faults. The text is empty if it doesn't. */
export function differ(now: View, good: View): string {
  if (now.scene !== good.scene) return `ends in ${now.scene}, not in ${good.scene}`;
  if (now.spinners > good.spinners) return 'spins for ever';
  if (now.dialogs.join() !== good.dialogs.join())
    return `ends with [${now.dialogs}], not with [${good.dialogs}]`;
  const [lines, expected] = [steady(now), steady(good)];
  const missing = expected.slice(0, HEAD).filter(line => !lines.includes(line));
  const added = lines.slice(0, HEAD).filter(line => !expected.includes(line));
  if (!missing.length && !added.length) return '';
  return `lacks ${JSON.stringify(missing.slice(0, 3))}, shows ${JSON.stringify(added.slice(0, 3))}`;
}
