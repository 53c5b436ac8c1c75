const RESERVE = 'reserve';

/**
 * Escape and the browser's Back. One history entry is kept in reserve, so that Back closes something in
 * the application and doesn't leave it by surprise.
 */
export function listenForBack(goBack: () => boolean): () => void {
  const keepReserve = () => {
    if (history.state !== RESERVE) history.pushState(RESERVE, '');
  };
  const onPopState = () => {
    const isLink = location.hash !== '';
    if (isLink) return;
    keepReserve();
    goBack();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || event.defaultPrevented) return;
    event.preventDefault();
    goBack();
  };
  keepReserve();
  window.addEventListener('popstate', onPopState);
  window.addEventListener('keydown', onKeyDown);
  return () => {
    window.removeEventListener('popstate', onPopState);
    window.removeEventListener('keydown', onKeyDown);
  };
}
