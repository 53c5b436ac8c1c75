import { StyleSheet } from 'react-native';
import CountryInstance, { type Country } from '#/core/formats/country';
import { PickerList } from '../fields/PickerList';
import { Text } from '../Text';
import { Colors } from '../theme';
import { Flag } from './Flag';

export { Flag };

interface Props {
  /** Shows the picker while true, in spite of its name. */
  close: boolean;
  selectCountry: (country: Country) => void;
  onClose: () => void;
}

/** The countries of the world, to choose a dial code from. */
export function CountryPicker({ close, selectCountry, onClose }: Props) {
  return (
    <PickerList
      visible={close}
      label="Country"
      closeLabel="CANCEL"
      barColor={Colors.PRIMARY_COLOR_LIGHT}
      autoFocus
      items={CountryInstance.getAll()}
      keyOf={country => country.iso2}
      labelOf={country => country.name}
      before={({ iso2, dialCode }) => (
        <>
          <Flag code={iso2} />
          <Text style={styles.dialCode}>+{dialCode}</Text>
        </>
      )}
      onPick={selectCountry}
      onClose={onClose}
    />
  );
}

const styles = StyleSheet.create({ dialCode: { minWidth: 48, fontSize: 15 } });
