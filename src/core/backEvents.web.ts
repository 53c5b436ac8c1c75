/** So many entries lie behind the one on which the application stays: Back may be pressed again at once. */
const RESERVE = 2;

/** The number of the entry on which the browser is; 0 for one that was made elsewhere. */
const current = () => Number(history.state) || 0;

/**
 * Escape and the browser's Back. Back leads to an entry of the history that is held in reserve, and the application
 * returns from there at once, so that it closes something in here however often it is pressed. The entries are
 * numbered, which tells Back from that return.
 */
export function listenForBack(goBack: () => boolean): () => void {
  let place = current();
  let top = place;
  let length = history.length;
  /** Safari's Back passes over entries that no touch has made, Firefox's over those that none has met. */
  let byHand = 0;

  const add = (step = 1) => {
    try {
      history.pushState(place + step, '');
    } catch {
      // Safari takes a hundred of them in half a minute. The next touch tries again.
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
  /** The pages of a frame are on the same history: Back would first go through them, also when the frame is gone. */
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
    // Over the pages of a frame there is no sure way back.
    else if (place < top) add();
    if (isBack) goBack();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.isComposing) return;
    event.preventDefault();
    goBack();
  };

  // A link that the page was opened with is over; left in the address, it would make each Back look like a link.
  history.replaceState(history.state, '', location.pathname + location.search);
  if (!place) for (let entry = 0; entry < RESERVE; entry += 1) add();
  window.addEventListener('popstate', onPopState);
  // Frames don't tell of pages that load nothing, but the window has the focus again once the user leaves them.
  document.addEventListener('load', coverFrame, { capture: true });
  window.addEventListener('focus', coverFrame);
  // Text fields keep their keys to themselves: only the way down passes here.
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
