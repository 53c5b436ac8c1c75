import Compass from 'lucide-react-native/icons/compass';
import { StyleSheet, View } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import type { Page } from '#/core/data/page';
import type { LoadView } from '#/core/data/useLoad';
import type { CategoryNode } from './records';
import { regionPictures } from './regionPictures';

interface PictureButton {
  name: string;
  icon: Icon;
  color: string;
  onPress: () => void;
}

interface Props {
  /** Buttons that are always shown, above those from the platform. */
  fixed?: PictureButton[];
  /** The entries from the platform. Only the first four are shown, each with the picture for its position. */
  nodes: LoadView<Page<CategoryNode>>;
  onOpen: (node: CategoryNode) => void;
  empty: string;
}

/** A menu of pictures that leads into the directory. */
export const PictureMenu = ({ fixed = [], nodes, onOpen, empty }: Props) => (
  <Screen title="Navigate" plain onBack={null} footer={<FooterClose />} scrolls contentStyle={styles.content}>
    <View aria-hidden style={styles.band}>
      <Compass size={44} color={Colors.WHITE} strokeWidth={1.5} />
    </View>
    <View style={styles.grid}>
      {fixed.map(button => (
        <Entry key={button.name} {...button} />
      ))}
    </View>
    <Loaded record={nodes}>
      {({ rows }) =>
        rows.length ? (
          <View style={styles.grid}>
            {regionPictures.map((picture, place) => {
              const node = rows[place];
              return (
                node && <Entry key={node.id} {...picture} name={node.name} onPress={() => onOpen(node)} />
              );
            })}
          </View>
        ) : (
          <Text style={styles.empty}>{empty}</Text>
        )
      }
    </Loaded>
  </Screen>
);

const Entry = ({ name, icon: Drawing, color, onPress }: PictureButton) => (
  <Touchable aria-label={name} onPress={onPress} style={styles.entry}>
    <View style={[styles.picture, { backgroundColor: color }]}>
      <Drawing size={46} color={Colors.WHITE} strokeWidth={1.5} />
    </View>
    <Text numberOfLines={2} style={styles.name}>
      {name}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  band: {
    height: 84,
    marginBottom: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.PRIMARY_COLOR,
  },
  grid: {
    width: '100%',
    maxWidth: 340,
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    paddingHorizontal: 20,
  },
  entry: { width: '50%', alignItems: 'center', gap: 6, paddingHorizontal: 8, paddingBottom: 20 },
  picture: { width: 92, height: 92, borderRadius: 46, alignItems: 'center', justifyContent: 'center' },
  name: { ...CommonStyles.heeboMedium, fontSize: 14, lineHeight: 19, textAlign: 'center' },
  empty: { padding: 20, fontSize: 15, textAlign: 'center' },
});
