/** The number of spare history entries before the current one, in case Back is pressed twice quickly. */
const RESERVE = 2;

/** The number of the current history entry; 0 if it was added elsewhere. */
const current = () => Number(history.state) || 0;

/**
 * Listens for Escape and the browser's Back. Back leads to a spare history entry, and the application returns
 * from there at once. So each Back closes something in the application and never leaves the page. The entries
 * are numbered, to tell Back from that return.
 */
export function listenForBack(goBack: () => boolean): () => void {
  let place = current();
  let top = place;
  let length = history.length;
  /**
   * How many of the newest entries were added by a click. Back skips other entries: Safari those that were
   * added without a click, Firefox those on which the user never clicked.
   */
  let byHand = 0;

  const add = (step = 1) => {
    try {
      history.pushState(place + step, '');
    } catch {
      // Safari allows only 100 new entries in 30 seconds. The next click tries again.
      return;
    }
    top = place += step;
    length = history.length;
    byHand = 0;
  };
  const onClick = () => {
    if (place === top && byHand === RESERVE) return;
    const last = byHand;
    add();
    byHand = last + 1;
  };
  /** Adds an entry after the pages of an iframe. Otherwise Back would go through them, even without the iframe. */
  const coverFrame = ({ target }: Event) => {
    if (target instanceof HTMLIFrameElement || history.length !== length) add(2);
  };
  const onPopState = () => {
    const isLink = location.hash !== '';
    if (isLink) {
      place = top += 1;
      length = history.length;
      return history.replaceState(place, '');
    }
    const isBack = current() < place;
    place = current();
    if (place === top - 1) history.forward();
    // There may be entries of an iframe in between, so going forward isn't reliable: add a new entry instead.
    else if (place < top) add();
    if (isBack) goBack();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.isComposing) return;
    event.preventDefault();
    goBack();
  };

  // A link in the initial address isn't followed. Remove it, or each Back would look like a link.
  history.replaceState(history.state, '', location.pathname + location.search);
  if (!place) for (let entry = 0; entry < RESERVE; entry += 1) add();
  window.addEventListener('popstate', onPopState);
  // An iframe fires no "load" if a page loads nothing. But when the user leaves it, the window gets the focus.
  document.addEventListener('load', coverFrame, { capture: true });
  window.addEventListener('focus', coverFrame);
  // Text fields stop key events from bubbling, so listen in the capture phase.
  window.addEventListener('keydown', onKeyDown, { capture: true });
  window.addEventListener('click', onClick, { capture: true });
  return () => {
    window.removeEventListener('popstate', onPopState);
    document.removeEventListener('load', coverFrame, { capture: true });
    window.removeEventListener('focus', coverFrame);
    window.removeEventListener('keydown', onKeyDown, { capture: true });
    window.removeEventListener('click', onClick, { capture: true });
  };
}
