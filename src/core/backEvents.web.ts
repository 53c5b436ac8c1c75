const RESERVE = 'reserve';

/**
 * Escape and the browser's Back. Two history entries are kept in reserve, so that Back closes something in
 * the application and doesn't leave it by surprise, not even when it is pressed again at once.
 */
export function listenForBack(goBack: () => boolean): () => void {
  let length = 0;
  /** Entries that a touch has made: Safari's Back passes over all others, and would leave the application. */
  let byHand = 0;
  const keepReserve = () => {
    history.pushState(RESERVE, '');
    length = history.length;
    byHand = 0;
  };
  const onHand = () => {
    const missing = 3 - byHand;
    for (let entry = 0; entry < missing; entry += 1) keepReserve();
    byHand = 3;
  };
  /** The pages of a frame are on the same history: Back would first go through them, also when the frame is gone. */
  const coverFrame = ({ target }: Event) => {
    if (target instanceof HTMLIFrameElement || history.length !== length) keepReserve();
  };
  const onPopState = () => {
    const isLink = location.hash !== '';
    if (isLink) return;
    // The next touch replaces what is used up: with a new one for each Back, browsers would soon hold no more.
    if (byHand > 1) byHand -= 1;
    else keepReserve();
    goBack();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.isComposing) return;
    event.preventDefault();
    goBack();
  };

  // A link that the page was opened with is over; left in the address, it would make each Back look like a link.
  history.replaceState(history.state, '', location.pathname + location.search);
  if (history.state !== RESERVE) {
    keepReserve();
    keepReserve();
  }
  length = history.length;
  window.addEventListener('popstate', onPopState);
  // Frames don't tell of pages that load nothing, but the window has the focus again once the user leaves them.
  document.addEventListener('load', coverFrame, { capture: true });
  window.addEventListener('focus', coverFrame);
  // Text fields keep their keys to themselves: only the way down passes here.
  window.addEventListener('keydown', onKeyDown, { capture: true });
  window.addEventListener('click', onHand, { capture: true });
  return () => {
    window.removeEventListener('popstate', onPopState);
    document.removeEventListener('load', coverFrame, { capture: true });
    window.removeEventListener('focus', coverFrame);
    window.removeEventListener('keydown', onKeyDown, { capture: true });
    window.removeEventListener('click', onHand, { capture: true });
  };
}
