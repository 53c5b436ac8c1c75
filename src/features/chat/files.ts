import { openUrl } from '#/core/navigation/links';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { saveFile } from '#/device/saveFile';
import type { FileType } from './records';

const endings: [FileType, RegExp][] = [
  ['IMAGE', /\.(jpe?g|png|gif|webp|heic|bmp)$/i],
  ['AUDIO', /\.(mp3|aac|m4a|wav|ogg|opus)$/i],
  ['VIDEO', /\.(mp4|mov|webm|3gp|mkv)$/i],
  ['PDF', /\.pdf$/i],
];

/** The type that the platform will give to a file with this name. */
export const kindOf = (name: string): FileType =>
  endings.find(([, ending]) => ending.test(name))?.[0] ?? 'FILE';

/** The file name as users see it, without the platform's folder. */
export const shownName = (name: string): string => name.slice(name.indexOf('/') + 1);

const places: Partial<Record<FileType, 'image' | 'video'>> = {
  IMAGE: 'image',
  PDF: 'image',
  VIDEO: 'video',
  AUDIO: 'video',
};

/** The URL of the original file. */
export const fileUrl = (type: FileType, name: string): string =>
  cdnUrl(name, { kind: places[type] ?? 'files' });

export const openPdf = (name: string): Promise<boolean> =>
  openUrl(cdnUrl(name, { transformation: 'c_limit,h_1000,w_1000', extension: '.pdf' }));

export const saveOther = (name: string): Promise<void> => saveFile(fileUrl('FILE', name), shownName(name));
