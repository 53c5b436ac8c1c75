/** Fetches pictures that will be seen soon. */
export function fetchPictures(addresses: (string | false | null | undefined)[]): void {
  for (const address of addresses) if (address) new Image().src = address;
}
