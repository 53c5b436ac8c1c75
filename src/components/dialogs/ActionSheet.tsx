import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Icon } from '../IconButton';
import { Layer } from '../layout/Layers';
import { useEntrance } from '../layout/useEntrance';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';
import { Dialog } from './Dialog';

interface Action {
  label: string;
  icon?: Icon;
  destructive?: boolean;
  onPress: () => void;
}

interface Props {
  visible: boolean;
  /** For screen readers. */
  label: string;
  /** "Cancel" is added after these. */
  actions: Action[];
  onClose: () => void;
}

/** A menu of a few actions at the bottom of the screen. */
export function ActionSheet({ visible, ...props }: Props) {
  return visible ? (
    <Layer>
      <Sheet {...props} />
    </Layer>
  ) : null;
}

function Sheet({ label, actions, onClose }: Omit<Props, 'visible'>) {
  const opacity = useEntrance(160);
  const { bottom } = useSafeAreaInsets();
  const rows: Action[] = [...actions, { label: 'Cancel', onPress: () => {} }];
  return (
    <Dialog onClose={onClose} label={label} style={[styles.backdrop, { opacity }]}>
      <Touchable aria-hidden tabIndex={-1} onPress={onClose} style={styles.outside} />
      <View style={[styles.sheet, { paddingBottom: bottom + 8 }]}>
        {rows.map(({ label: text, icon: Picture, destructive, onPress }) => (
          <Touchable
            key={text}
            onPress={() => {
              onClose();
              onPress();
            }}
            style={styles.row}
          >
            {Picture && <Picture size={22} color={Colors.GREY_3} />}
            <Text style={[styles.text, destructive && styles.destructive]}>{text}</Text>
          </Touchable>
        ))}
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: Colors.BACKDROP },
  outside: { flex: 1 },
  sheet: {
    paddingTop: 8,
    borderTopLeftRadius: 15,
    borderTopRightRadius: 15,
    backgroundColor: Colors.WHITE,
  },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 20 },
  text: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 16 },
  destructive: { color: Colors.ERROR },
});
