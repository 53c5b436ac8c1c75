import Files from 'lucide-react-native/icons/files';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Tile } from '#/components/Tile';
import { Colors } from '#/components/theme';
import { router } from '#/core/navigation/router';

/** A single tile, which opens the pages of `MoreContainer`. */
export default function MorePage() {
  return (
    <Screen header={null} footer={<FooterClose />} contentStyle={{ padding: 24 }}>
      <Tile
        item={{ name: 'Pages', background: Colors.PRIMARY_COLOR }}
        icon={Files}
        width="25%"
        diameter={60}
        onPress={() => router.open('morePage')}
      />
    </Screen>
  );
}
