import type { FileType } from './records';

const kinds: [FileType, RegExp][] = [
  ['IMAGE', /\.(jpe?g|png|gif|webp|heic|bmp)$/i],
  ['AUDIO', /\.(mp3|aac|m4a|wav|ogg|opus)$/i],
  ['VIDEO', /\.(mp4|mov|webm|3gp|mkv)$/i],
  ['PDF', /\.pdf$/i],
];

/** What the platform will take a file for. */
export const kindOf = (name: string): FileType =>
  kinds.find(([, ending]) => ending.test(name))?.[0] ?? 'FILE';
