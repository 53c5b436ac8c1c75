import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { RadioMark } from '#/components/fields/RadioMark';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { isOn } from '#/core/platform/read';
import type { NavigationGroup } from '../records';

interface Props {
  group: NavigationGroup;
  isHome: boolean;
  onSet: () => void;
  onEdit: () => void;
}

/** A group of tiles that the user can set as the home screen. */
export function GroupRow({ group, isHome, onSet, onEdit }: Props) {
  const { name, image, editable, selectable } = group;
  return (
    <View style={styles.row}>
      <Touchable
        aria-label={name}
        // The user's own group can't be set as the home screen while it is empty.
        disabled={isOn(editable) && !isOn(selectable)}
        onPress={onSet}
        style={styles.about}
      >
        <Picture source={image} subject="business" style={styles.picture} />
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
      </Touchable>
      {isOn(editable) && <Button label="EDIT" kind="accent" small onPress={onEdit} />}
      {isOn(selectable) && (
        <Touchable
          role="radio"
          aria-label={`${name} as home`}
          aria-checked={isHome}
          onPress={onSet}
          style={styles.touch}
        >
          <RadioMark isOn={isHome} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 72,
    paddingLeft: 20,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  about: { flex: 1, minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 50, height: 50, borderRadius: 10 },
  name: { flex: 1, fontSize: 15, lineHeight: 20 },
  touch: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
