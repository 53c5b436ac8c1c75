import { StyleSheet } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { hasOtherClock } from '#/core/formats/serverTime';

/** Belongs beside each time in the platform's time zone. Only visible if the device's zone differs. */
export const PlatformClock = () => hasOtherClock() && <Text style={styles.clock}>Namibian time</Text>;

const styles = StyleSheet.create({ clock: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 } });
