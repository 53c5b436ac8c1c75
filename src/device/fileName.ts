const LONGEST = 100;

/** Makes a file name safe, without folders, leading dots or special characters: "../.a:b\n.pdf" -> "a b .pdf". */
export function fileName(name: string): string {
  const plain = name
    // Characters that reverse the writing direction can make "gpj.exe" look like "exe.jpg".
    // Android uses the name as part of a URL, where "%2F" is a slash.
    .replace(/[\p{Cc}\p{Cf}\\/:*?"<>|%#]+/gu, ' ')
    .replace(/^[\s.]+/, '')
    .trim();
  const extension = plain.match(/\.\w{1,10}$/)?.[0] ?? '';
  const stem = plain.slice(0, plain.length - extension.length);
  return (stem.slice(0, LONGEST) || 'file') + extension;
}
