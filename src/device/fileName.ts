const LONGEST = 100;

/** A name that leads to no other folder, hides nothing and is no command: "../.a:b\n.pdf" becomes "a b .pdf". */
export function fileName(name: string): string {
  const plain = name
    // Marks that turn the direction of writing make "gpj.exe" look like "exe.jpg".
    // Android reads the name as part of an address: there "%2F" is a slash.
    .replace(/[\p{Cc}\p{Cf}\\/:*?"<>|%#]+/gu, ' ')
    .replace(/^[\s.]+/, '')
    .trim();
  const extension = plain.match(/\.\w{1,10}$/)?.[0] ?? '';
  const stem = plain.slice(0, plain.length - extension.length);
  return (stem.slice(0, LONGEST) || 'file') + extension;
}
