import { MediaViewer } from '../media/MediaViewer';

interface Props {
  showModal: boolean;
  /** Called with false to close. */
  handleModal: (show: boolean) => void;
  medias: { file_type?: string | null; file_url?: string | null }[];
  mediaIndex?: number;
}

/** Shows the home screen's banners at full size. */
export function GalleryModal({ showModal, handleModal, medias, mediaIndex }: Props) {
  return (
    <MediaViewer
      visible={showModal}
      onClose={() => handleModal(false)}
      start={mediaIndex}
      media={medias.map(({ file_type, file_url }) => ({
        type: file_type === 'IMAGE' ? 'IMAGE' : 'VIDEO',
        source: file_url ?? '',
      }))}
    />
  );
}
