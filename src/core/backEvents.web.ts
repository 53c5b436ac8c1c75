const RESERVE = 'reserve';

/**
 * Escape and the browser's Back. Two history entries are kept in reserve, so that Back closes something in
 * the application and doesn't leave it by surprise, not even when it is pressed again at once.
 */
export function listenForBack(goBack: () => boolean): () => void {
  const keepReserve = () => history.pushState(RESERVE, '');
  const onPopState = () => {
    const isLink = location.hash !== '';
    if (isLink) return;
    keepReserve();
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
  window.addEventListener('popstate', onPopState);
  // Text fields keep their keys to themselves: only the way down passes here.
  window.addEventListener('keydown', onKeyDown, { capture: true });
  return () => {
    window.removeEventListener('popstate', onPopState);
    window.removeEventListener('keydown', onKeyDown, { capture: true });
  };
}
