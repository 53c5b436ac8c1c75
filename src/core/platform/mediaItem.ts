import { cdnUrl, type Transformation } from './cdnUrl';
import { isOn, listOf } from './read';

/** A picture or a video that the platform keeps with a business, a product or a brochure. */
export interface MediaItem {
  /** The file's name on the delivery network, without an extension. */
  file_name: string;
  media_type?: 'IMAGE' | 'VIDEO';
  /** 1 marks the cover of its list. */
  default?: number;
  /** The title of a video. */
  clean_name?: string | null;
}

export const readMedia = (media: MediaItem[] | null | undefined): MediaItem[] =>
  listOf(media).map(item => ({ ...item, default: Number(isOn(item.default)) }));

/** The index of the cover: the first item that is marked as such, else the first item. */
export const coverIndex = (media: MediaItem[]): number =>
  Math.max(
    0,
    media.findIndex(item => item.default === 1),
  );

export const isVideo = ({ media_type }: MediaItem): boolean => media_type === 'VIDEO';

/** The address of the item's picture. For a video it is the first frame. */
export const pictureOf = (item: MediaItem, transformation?: Transformation): string =>
  isVideo(item)
    ? cdnUrl(item.file_name, { kind: 'video', extension: '.jpg' })
    : cdnUrl(item.file_name, { transformation, extension: '.jpg' });

/** Converts the items for the `MediaViewer`. */
export const viewerMediaOf = (media: MediaItem[]) =>
  media.map(item =>
    isVideo(item)
      ? {
          type: 'VIDEO' as const,
          source: cdnUrl(item.file_name, { kind: 'video', transformation: 'q_50' }),
        }
      : { type: 'IMAGE' as const, source: item.file_name },
  );
