/*
 * Renders inputs for gender and place that hold no values of their own: they show `person` and
 * report each choice through onChange. Countries and towns come from the signup slice, which the
 * requests started here fill, while suburbs come with the chosen town. A new choice of place also
 * clears the places below it.
 */
import Mars from 'lucide-react-native/icons/mars';
import Venus from 'lucide-react-native/icons/venus';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Field } from '#/components/fields/Field';
import { SelectInput } from '#/components/fields/SelectInput';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { useRead, useSlice } from '#/core/data/store';
import type { Person } from '../records';
import { getCountries, getTownSuburb } from '../requests/person';

/**
 * `as const` keeps the genders as literal types, so they fit Person without a cast.
 */
const genders = [
  { gender: 'female', label: 'Female', Sign: Venus },
  { gender: 'male', label: 'Male', Sign: Mars },
] as const;

interface Props {
  person: Person;
  /**
   * Gets only the changed fields, and the parent has to merge all of them. A new country comes
   * with an empty town and suburb; without these, a town of the former country would stay
   * selected.
   */
  onChange: (changed: Partial<Person>) => void;
}

export function GenderField({ person, onChange }: Props) {
  return (
    <Field label="GENDER">
      <View role="radiogroup" aria-label="Gender" style={styles.genders}>
        {genders.map(({ gender, label, Sign }) => (
          <Touchable
            key={gender}
            role="radio"
            aria-checked={gender === person.gender}
            onPress={() => onChange({ gender })}
            style={[styles.gender, gender === person.gender && styles.chosen]}
          >
            <Sign size={20} color={Colors.BLACK} />
            <Text>{label}</Text>
          </Touchable>
        ))}
      </View>
    </Field>
  );
}

interface PlaceProps extends Props {
  countryLabel?: string;
  /**
   * Without it no suburb is asked for, even if the town has some.
   */
  hasSuburb?: boolean;
}

/** The user's country, town and suburb. Each choice decides the options of the next field. */
export function PlaceFields({ person, onChange, countryLabel = 'COUNTRY', hasSuburb = false }: PlaceProps) {
  const read = useRead();
  const { countriesList, isGetCountriesLoading, townSuburbList, isGetTownSuburbLoading, townSuburbError } =
    useSlice('signup');
  const { country, town, suburb } = person;
  // The town field is hidden only when the list is empty, nothing is loading and there is no
  // error, as for a country without towns. After an error it stays, since it offers the retry.
  const mayHaveTowns = townSuburbList.length > 0 || isGetTownSuburbLoading || townSuburbError !== null;
  // The town is an empty string until it is chosen, and a town may come without suburbs. Both give
  // an empty list, which hides the field.
  const suburbs = town ? (town.suburbs ?? []) : [];

  // Serves both the first load and the retry of the country field.
  const loadCountries = () => void read(getCountries(null));
  const start = useEffectEvent(loadCountries);
  useEffect(() => start(), []);

  const loadTowns = useEffectEvent((countryId: number) => void read(getTownSuburb(countryId)));
  // The effect depends on the id, not on the object, so an equal country in a new object does not
  // load the towns again.
  const countryId = country ? country.id : null;
  useEffect(() => {
    // Also runs on mount, so the towns of a country chosen earlier are loaded when the user comes
    // back to the form.
    if (countryId !== null) loadTowns(countryId);
  }, [countryId]);

  return (
    <>
      <SelectInput
        label={countryLabel}
        title="Choose Country"
        placeholder="Country"
        fromSignUp
        items={countriesList}
        isLoading={isGetCountriesLoading}
        onRetry={loadCountries}
        selected={country || null}
        onChangeSelectedItem={country => onChange({ country, town: '', suburb: '' })}
      />
      {country && mayHaveTowns && (
        <SelectInput
          key={country.id}
          label="TOWN"
          title="Choose Town"
          placeholder="Town"
          fromSignUp
          items={townSuburbList}
          isLoading={isGetTownSuburbLoading}
          onRetry={() => read(getTownSuburb(country.id))}
          selected={town || null}
          onChangeSelectedItem={town => onChange({ town, suburb: '' })}
        />
      )}
      {hasSuburb && town && suburbs.length > 0 && (
        <SelectInput
          key={town.id}
          label="SUBURB"
          title="Choose Suburb"
          placeholder="Suburb"
          fromSignUp
          items={suburbs}
          selected={suburb || null}
          onChangeSelectedItem={suburb => onChange({ suburb })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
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
