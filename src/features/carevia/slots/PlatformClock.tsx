import { StyleSheet } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { hasOtherClock } from '#/core/serverTime';

/** Stands by every time that is shown as the service names it: on devices with another clock it says whose time it is. */
export const PlatformClock = () => hasOtherClock() && <Text style={styles.clock}>Namibian time</Text>;

const styles = StyleSheet.create({ clock: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 } });
