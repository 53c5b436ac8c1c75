import { useFrame } from '#/components/layout/useFrame';
import { Picture } from '#/components/media/Picture';
import { MediaList } from './MediaList';
import type { TabProps } from './tab';

/** The pages of the menu, large enough to read. */
export function MenuTab({ detail }: TabProps) {
  const { height } = useFrame();
  return (
    <MediaList
      detail={detail}
      rowsOf={({ menus }) => menus}
      type="IMAGE"
      labelOf={(_, index) => `Page ${index + 1} of the menu`}
      empty="No menu found"
      renderRow={({ file_name }) => (
        <Picture
          source={file_name}
          transformation="w_auto,q_auto"
          extension=".jpg"
          fit="contain"
          subject="listing"
          style={{ height: height * 0.8, marginVertical: 10 }}
        />
      )}
    />
  );
}
