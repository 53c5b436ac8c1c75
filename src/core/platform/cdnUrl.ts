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

/** The version in the address. Pictures of people have another one in the feed, and none next to messages. */
export type Version = 'v1' | 'v1548213979' | '';

interface Options {
  transformation?: Transformation;
  kind?: Kind;
  version?: Version;
  /** With the dot: ".jpg". */
  extension?: string;
}

/** A missing name gives an address without a picture, not an exception that breaks the whole scene. */
const encodeName = (name: unknown) =>
  String(name ?? '')
    .split('/')
    .map(encodeURIComponent)
    .join('/');

/** The telehealth service sends a picture as JSON text. Returns its address; empty if it can't be parsed. */
export function formatPhotoUrl(text: string): string {
  try {
    return JSON.parse(text).url ?? '';
  } catch {
    return '';
  }
}

/** The address of a stored picture, video or file on the delivery network. */
export function cdnUrl(
  name: string,
  { transformation, kind = 'image', version = 'v1', extension = '' }: Options = {},
): string {
  const parts = [AppConfig.CDN_URL, kind, 'upload', transformation, version, encodeName(name) + extension];
  return parts.filter(Boolean).join('/');
}

/** The address of a picture. `source` is its name in the delivery network, or any full address. */
export const pictureUrl = (source: string | null | undefined, options?: Options) =>
  typeof source === 'string' && source && (/^[a-z]+:/i.test(source) ? source : cdnUrl(source, options));
