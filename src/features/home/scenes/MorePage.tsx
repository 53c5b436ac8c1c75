import Files from 'lucide-react-native/icons/files';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Tile } from '#/components/Tile';
import { Colors } from '#/components/theme';
import { router } from '#/core/router';

/** One tile, which leads to the application's own pages. */
export default function MorePage() {
  return (
    <View style={styles.scene}>
      <View style={styles.content}>
        <Tile
          item={{ name: 'Pages', background: Colors.PRIMARY_COLOR }}
          icon={Files}
          width="25%"
          diameter={60}
          onPress={() => router.open('morePage')}
        />
      </View>
      <FooterClose />
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, backgroundColor: Colors.WHITE },
  content: { flex: 1, padding: 24 },
});
