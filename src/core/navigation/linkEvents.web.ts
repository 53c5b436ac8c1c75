/** In a browser a link is the part of the page's address after "#": "#vouchers/77" stands for "quenzo://vouchers/77". */
export function followLinks(listener: (url: string) => void): () => void {
  const onHashChange = () => {
    const target = location.hash.slice(1);
    if (!target) return;
    history.replaceState(history.state, '', location.pathname + location.search);
    listener(`quenzo://${target}`);
  };
  window.addEventListener('hashchange', onHashChange);
  return () => window.removeEventListener('hashchange', onHashChange);
}
