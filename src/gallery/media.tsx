import { useState } from 'react';
import { Button } from '#/components/Button';
import { GalleryModal } from '#/components/dialogs/GalleryModal';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { Column, Phone, type Samples } from './Phone';

const medias = [
  { file_type: 'IMAGE', file_url: 'places-dunes' },
  { file_type: 'VIDEO', file_url: cdnUrl('clip.mp4', { kind: 'video' }) },
  { file_type: 'IMAGE', file_url: cdnUrl('food-burger') },
  { file_type: 'IMAGE', file_url: null },
];

function Gallery() {
  const [start, setStart] = useState<number>();
  return (
    <>
      <Column>
        {medias.map(({ file_type }, index) => (
          <Button
            // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
            key={index}
            label={`${index + 1}: ${file_type}`}
            kind="outline"
            onPress={() => setStart(index)}
          />
        ))}
      </Column>
      <GalleryModal
        showModal={start !== undefined}
        handleModal={() => setStart(undefined)}
        medias={medias}
        mediaIndex={start}
      />
    </>
  );
}

export default {
  'Pictures and videos': (
    <Phone>
      <Gallery />
    </Phone>
  ),
} satisfies Samples;
