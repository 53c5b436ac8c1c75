/*
 * Draws SVG pictures from nothing but their names, so sample data needs no image files of its own.
 * `picture` reads the first word of the name and passes the rest to the QR encoder, the icon set
 * or the flag files. Other names get a motif or initials, which `frame` puts on a colored sky. The
 * colors come from a hash of the name, so they differ between names but stay the same for each.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { icons } from '@iconify-json/lucide/icons.json';
import { encodeQR } from 'qr';

const require = createRequire(__filename);

interface Size {
  width: number;
  height: number;
}

/** SVG drawings of 100 by 100 units, by the first word of a picture's name. */
const motifs: Record<string, (hue: number) => string> = {
  // The hue also varies hair and skin. Hue 100 gives hair 52 units long (38 + 1 * 14) and a face
  // of 62% lightness (32 + 30), with the neck 4% darker.
  people: hue => `
    <path d="M12 104a38 38 0 0 1 76 0v200H12z" fill="hsl(${hue + 150} 55% 42%)"/>
    <rect x="26" y="13" width="48" height="${38 + (hue % 3) * 14}" rx="24" fill="#2b211d"/>
    <rect x="42" y="56" width="16" height="18" rx="8" fill="hsl(25 45% ${28 + (hue % 35)}%)"/>
    <ellipse cx="50" cy="44" rx="18" ry="21" fill="hsl(25 45% ${32 + (hue % 35)}%)"/>`,
  shops: hue => `
    <rect x="18" y="40" width="64" height="42" rx="2" fill="#fff"/>
    <path d="M14 40 22 20h56l8 20z" fill="hsl(${hue + 180} 65% 48%)"/>
    <path d="M30 40 34 20h10l-2 20zM58 40 56 20h10l4 20z" fill="#fff"/>
    <rect x="26" y="50" width="24" height="18" fill="hsl(${hue} 60% 80%)"/>
    <rect x="58" y="50" width="16" height="32" fill="hsl(${hue + 180} 40% 38%)"/>`,
  food: () => `
    <path d="M20 46a30 24 0 0 1 60 0z" fill="#e3a04f"/>
    <path d="M16 48h68l-8 8-9-4-9 6-8-6-9 6-9-6-9 4z" fill="#6fae45"/>
    <rect x="19" y="58" width="62" height="10" rx="5" fill="#70402a"/>
    <path d="M20 71h60a12 12 0 0 1-12 11H32a12 12 0 0 1-12-11z" fill="#e3a04f"/>`,
  // Reaches far beyond the 100 units, so that the landscape also fills the sides of a wide
  // picture.
  places: () => `
    <rect x="-400" y="-400" width="900" height="900" fill="#a9d3ee"/>
    <circle cx="66" cy="34" r="13" fill="#ffe9a8"/>
    <path d="M-50 78Q0 34 34 62T150 54V400H-50z" fill="#d9783a"/>
    <path d="M-50 90Q20 66 60 82T150 74V400H-50z" fill="#a94f28"/>`,
  cards: hue => `
    <rect x="12" y="26" width="76" height="48" rx="6" fill="hsl(${hue + 30} 60% 30%)"/>
    <rect x="20" y="40" width="13" height="10" rx="2" fill="#f0cd6b"/>
    <path d="M20 62h36" stroke="#fff" stroke-width="4" stroke-dasharray="8 3"/>
    <circle cx="72" cy="62" r="6" fill="#fff" opacity=".7"/><circle cx="79" cy="62" r="6" fill="#fff" opacity=".4"/>`,
};

/**
 * Draws a picture from its name, always the same: "people-selma" is a face, "shops-bakery" a shop front,
 * "flag-na" a flag, "qr-123" the QR code of "123", "icon-car" a white car without a background, "line-car" a
 * black one. Any other name gives its initials.
 */
export function picture(name: string, size: Size): string {
  const [kind = '', ...rest] = name.split('-');
  // Only the first dash separates: "people-anna-maria" has the subject "anna-maria".
  const subject = rest.join('-');
  if (kind === 'qr') return encodeQR(subject, 'svg');
  if (kind === 'icon') return icon(subject, '#fff');
  if (kind === 'line') return icon(subject, '#1c1c1c');
  // The subject becomes part of a file path, so only two small letters are accepted. "flag-xyz"
  // falls through and gets the initials FX.
  if (kind === 'flag' && /^[a-z]{2}$/.test(subject)) return flag(subject);
  const hue = hueOf(name);
  return frame(size, hue, motifs[kind]?.(hue) ?? initials(name));
}

function flag(country: string) {
  // Looks the file up through the installed package. A country without a flag file makes this
  // throw.
  return readFileSync(require.resolve(`flag-icons/flags/4x3/${country}.svg`), 'utf8');
}

function icon(name: string, color: string) {
  // An unknown icon gives an empty drawing instead of an error.
  const drawing = (icons as Record<string, { body: string }>)[name];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 24 24" color="${color}">${drawing?.body ?? ''}</svg>`;
}

/**
 * The motif is scaled to the shorter side and centered. At 800 by 600 its 100 units take up 600
 * pixels, and `overflow="visible"` lets it extend into the 100 pixels left and right.
 */
function frame({ width, height }: Size, hue: number, motif: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
  <linearGradient id="sky" x2="0" y2="1"><stop stop-color="hsl(${hue} 55% 62%)"/><stop offset="1" stop-color="hsl(${hue + 25} 65% 80%)"/></linearGradient>
  <rect width="100%" height="100%" fill="url(#sky)"/>
  <svg viewBox="0 0 100 100" overflow="visible">${motif}</svg>
</svg>`;
}

function initials(name: string) {
  // Takes letters that don't follow another letter, at most two: "bakery-am-markt" gives BA. A
  // name without such letters gives an empty text.
  const letters = name.match(/(?<![a-z])[a-z]/gi)?.slice(0, 2) ?? [];
  return `<text x="50" y="63" text-anchor="middle" font-family="sans-serif" font-size="38" font-weight="bold" fill="#fff">${letters.join('').toUpperCase()}</text>`;
}

function hueOf(name: string) {
  // The remainder at each step keeps the value from 0 to 359. For "ab" it goes from 7 to 314 (7 *
  // 31 + 97) and then to 112 (9832 % 360).
  return [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7);
}
