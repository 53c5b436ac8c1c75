/** Fetches pictures that will be seen soon. Waits until the page has loaded, which they would delay. */
export function fetchPictures(addresses: (string | false | null | undefined)[]): void {
  const fetchAll = () => {
    for (const address of addresses) if (address) new Image().src = address;
  };
  if (document.readyState === 'complete') fetchAll();
  else addEventListener('load', fetchAll, { once: true });
}
