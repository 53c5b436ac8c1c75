import CircleDot from 'lucide-react-native/icons/circle-dot';
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import type { Icon } from '#/components/IconButton';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { CabPlace } from '../records';

interface Props {
  pickUp: CabPlace;
  dropOff: CabPlace;
  onChangePickUp: () => void;
  onChangeDropOff: () => void;
  onRequest: () => void;
}

/** Shows pick-up place and destination before the cab is ordered. */
export const Summary = ({ pickUp, dropOff, onChangePickUp, onChangeDropOff, onRequest }: Props) => (
  <View style={styles.summary}>
    <PlaceRow icon={MapPin} label="YOUR LOCATION" name={pickUp.name} onChange={onChangePickUp} />
    <PlaceRow icon={CircleDot} label="YOUR DESTINATION" name={dropOff.name} onChange={onChangeDropOff} />
    <FooterButton label="REQUEST CAB" onPress={onRequest} />
  </View>
);

interface PlaceRowProps {
  icon: Icon;
  label: string;
  name: string;
  onChange: () => void;
}

const PlaceRow = ({ icon: Icon, label, name, onChange }: PlaceRowProps) => (
  <View style={styles.row}>
    <Icon size={24} color={Colors.BLACK} />
    <View style={styles.texts}>
      <Text style={styles.label}>{label}</Text>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
    </View>
    <Button
      label="CHANGE"
      aria-label={`Change ${label.toLowerCase()}`}
      kind="plain"
      small
      onPress={onChange}
    />
  </View>
);

const styles = StyleSheet.create({
  summary: { backgroundColor: Colors.WHITE },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 16,
    paddingRight: 4,
  },
  texts: { flex: 1 },
  label: { ...CommonStyles.heeboMedium, fontSize: 11, lineHeight: 16, color: '#5F5F5D' },
  name: { ...CommonStyles.heeboMedium, fontSize: 15, lineHeight: 21 },
});
