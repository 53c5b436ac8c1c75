/** Fetches pictures that will be seen soon; not before the page itself has loaded, which would wait for them. */
export function fetchPictures(addresses: (string | false | null | undefined)[]): void {
  const fetchAll = () => {
    for (const address of addresses) if (address) new Image().src = address;
  };
  if (document.readyState === 'complete') fetchAll();
  else addEventListener('load', fetchAll, { once: true });
}
