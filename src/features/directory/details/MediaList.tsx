import { type ReactElement, useState } from 'react';
import { PagedList } from '#/components/lists/PagedList';
import { MediaViewer, type ViewerMedia } from '#/components/media/MediaViewer';
import { Touchable } from '#/components/Touchable';
import { cdnUrl } from '#/core/platform/cdnUrl';
import type { ListingAdditionalDetail, StoredMedia } from '../records';
import { listIn, type TabProps } from './tab';

interface Props extends Pick<TabProps, 'detail'> {
  rowsOf: (detail: ListingAdditionalDetail) => StoredMedia[];
  /** The type of a file if the platform sends none. */
  type: ViewerMedia['type'];
  labelOf: (media: StoredMedia, index: number) => string;
  empty: string;
  renderRow: (media: StoredMedia) => ReactElement;
}

/** Converts a file to what `MediaViewer` expects. */
const viewed = (type: ViewerMedia['type'], name: string): ViewerMedia => ({
  type,
  source:
    type === 'IMAGE'
      ? name
      : cdnUrl(name, { kind: 'video', transformation: type === 'VIDEO' ? 'q_50' : undefined }),
});

/** A list of pictures or videos. A tap opens one of them full-screen. */
export function MediaList({ detail, rowsOf, type: usual, labelOf, empty, renderRow }: Props) {
  const [opened, open] = useState<number | null>(null);
  const list = listIn(detail, rowsOf);
  const media = list.rows.map(({ type, name, file_name }) => viewed(type ?? usual, name || file_name));
  return (
    <>
      <PagedList
        pager={list}
        // The position is the key, because a file may be in the list twice.
        keyOf={row => list.rows.indexOf(row)}
        empty={empty}
        renderRow={(row, index) => (
          <Touchable aria-label={labelOf(row, index)} onPress={() => open(index)}>
            {renderRow(row)}
          </Touchable>
        )}
      />
      <MediaViewer visible={opened !== null} media={media} start={opened ?? 0} onClose={() => open(null)} />
    </>
  );
}
