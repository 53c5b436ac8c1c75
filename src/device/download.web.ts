/** Fetches the file first. Browsers open a link to another host instead of saving it, and ignore `name`. */
export async function download(url: string, name: string): Promise<true> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`The download failed with status ${response.status}`);
  const address = URL.createObjectURL(await response.blob());
  const link = Object.assign(document.createElement('a'), { href: address, download: name });
  link.click();
  // Some browsers read the file only after the click.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
  return true;
}
