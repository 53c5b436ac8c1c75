import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Colors, CommonStyles } from '#/components/theme';
import type { Position } from '#/core/formats/places';
import { links, openUrlOrAlert } from '#/core/navigation/links';

interface Props {
  position: Position;
  /** Names the button that closes the map. */
  label: string;
  onClose: () => void;
}

/** A bar on the map of one place, to open the place in the phone's map application or to close the map. */
export function OutsideBar({ position: { latitude, longitude }, label, onClose }: Props) {
  const openOutside = () => openUrlOrAlert(links.map(latitude, longitude), 'sorry invalid url');
  return (
    <View style={styles.bar}>
      <Button kind="plain" small label="Open in Google Maps" onPress={openOutside} />
      <IconButton icon={X} label={label} onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    ...CommonStyles.iosShadow,
    position: 'absolute',
    right: 15,
    bottom: 10,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 4,
    borderRadius: 22,
    backgroundColor: Colors.WHITE,
  },
});
