import { AppConfig } from './config';

export type Transformation =
  | 'w_70,h_70'
  | 'c_fill,h_100,w_100'
  | 'c_fill,h_180,w_180'
  | 'c_fill,h_200,w_200'
  | 'c_fill,h_300,w_300'
  | 'c_limit,h_1000,w_1000'
  | 'w_auto'
  | 'w_auto,q_auto'
  | 'q_50';

type Kind = 'image' | 'video' | 'files';

/** People's pictures are addressed by another one in the feed, and without any beside messages. */
export type Version = 'v1' | 'v1548213979' | '';

interface Options {
  transformation?: Transformation;
  kind?: Kind;
  version?: Version;
  /** With its dot. */
  extension?: string;
}

/** A record without its name leads to no picture, and not to the end of its scene. */
const encodeName = (name: unknown) =>
  String(name ?? '')
    .split('/')
    .map(encodeURIComponent)
    .join('/');

/** The address in a picture of the telehealth service, which is a record written as JSON; empty when it can't be read. */
export function formatPhotoUrl(text: string): string {
  try {
    return JSON.parse(text).url ?? '';
  } catch {
    return '';
  }
}

/** Where a stored picture, video or file is delivered from. */
export function cdnUrl(
  name: string,
  { transformation, kind = 'image', version = 'v1', extension = '' }: Options = {},
): string {
  const parts = [AppConfig.CDN_URL, kind, 'upload', transformation, version, encodeName(name) + extension];
  return parts.filter(Boolean).join('/');
}

/** The address of a picture, which records hold by its name or in full: of a file just picked, too. */
export const pictureUrl = (source: string | null | undefined, options?: Options) =>
  typeof source === 'string' && source && (/^[a-z]+:/i.test(source) ? source : cdnUrl(source, options));
