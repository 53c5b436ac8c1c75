import dayjs from 'dayjs';
import Mars from 'lucide-react-native/icons/mars';
import Venus from 'lucide-react-native/icons/venus';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateField } from '#/components/DateField';
import { Field } from '#/components/Field';
import { SelectInput } from '#/components/SelectInput';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import type { Suburb } from '#/core/records';
import { useDispatch, useSlice } from '#/core/store';
import type { LocationCity, LocationCountry } from '../records';
import { getCountries, getTownSuburb } from '../slices/signup';

/** What a new user may tell about themselves. */
export interface Person {
  gender: 'female' | 'male';
  dateofbirth: string;
  country?: LocationCountry;
  town?: LocationCity;
  suburb?: Suburb;
}

const genders = [
  { gender: 'female', label: 'Female', Sign: Venus },
  { gender: 'male', label: 'Male', Sign: Mars },
] as const;

const yearsAgo = (years: number) => dayjs().subtract(years, 'year').format('YYYY-MM-DD');

interface Props {
  person: Person;
  onChange: (changed: Partial<Person>) => void;
  hasSuburb?: boolean;
}

export function PersonFields({ person, onChange, hasSuburb = false }: Props) {
  const dispatch = useDispatch();
  const { countriesList, townSuburbList } = useSlice('signup');
  const { gender: chosen, dateofbirth, country, town, suburb } = person;

  useEffect(() => {
    dispatch(getCountries());
  }, [dispatch]);

  const chooseCountry = (country: LocationCountry) => {
    onChange({ country, town: undefined, suburb: undefined });
    dispatch(getTownSuburb(country.id));
  };

  return (
    <View style={styles.fields}>
      <Field label="GENDER">
        <View role="radiogroup" aria-label="Gender" style={styles.genders}>
          {genders.map(({ gender, label, Sign }) => (
            <Touchable
              key={gender}
              role="radio"
              aria-checked={gender === chosen}
              onPress={() => onChange({ gender })}
              style={[styles.gender, gender === chosen && styles.chosen]}
            >
              <Sign size={20} color={Colors.BLACK} />
              <Text>{label}</Text>
            </Touchable>
          ))}
        </View>
      </Field>
      <DateField
        label="DATE OF BIRTH"
        placeholder="Date of birth"
        value={dateofbirth}
        min={yearsAgo(150)}
        max={yearsAgo(15)}
        onChange={date => onChange({ dateofbirth: date })}
      />
      <SelectInput
        label="COUNTRY"
        title="Choose Country"
        placeholder="Country"
        fromSignUp
        items={countriesList}
        selected={country}
        onChangeSelectedItem={chooseCountry}
      />
      {country && townSuburbList.length > 0 && (
        <SelectInput
          key={country.id}
          label="TOWN"
          title="Choose Town"
          placeholder="Town"
          fromSignUp
          items={townSuburbList}
          selected={town}
          onChangeSelectedItem={town => onChange({ town, suburb: undefined })}
        />
      )}
      {hasSuburb && Boolean(town?.suburbs?.length) && (
        <SelectInput
          key={town?.id}
          label="SUBURB"
          title="Choose Suburb"
          placeholder="Suburb"
          fromSignUp
          items={town?.suburbs ?? []}
          selected={suburb}
          onChangeSelectedItem={suburb => onChange({ suburb })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 16 },
  genders: { flexDirection: 'row', gap: 12 },
  gender: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1.5,
    borderRadius: 22,
    backgroundColor: Colors.WHITE,
  },
  chosen: { backgroundColor: Colors.ACCENT },
});
