import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { SelectInput } from '#/components/fields/SelectInput';
import { useDispatch } from '#/core/data/store';
import type { LoadView } from '#/core/data/useLoad';
import { useLoad } from '#/core/data/useLoad';
import type { Suburb } from '#/core/platform/records';
import type { LocationCity, LocationCountry } from '#/features/accounts';
import { getTownSuburb } from '../slices/editProfile';

/** The places that were picked since the profile was opened, from the country down. */
interface Picks {
  country?: LocationCountry;
  town?: LocationCity;
  suburb?: Suburb;
}

interface Props {
  picks: Picks;
  countries: LoadView<LocationCountry[]>;
  /** `place` is the last pick; `picks` also contains the places above it. */
  onPick: (picks: Picks, place: Suburb) => void;
  onClose: () => void;
}

export const usePicks = () => useState<Picks>({});

/** Selects where the user lives. Each pick is applied at once, so town and suburb are optional. */
export function LocationModal({ picks, countries, onPick, onClose }: Props) {
  const { country, town, suburb } = picks;
  return (
    <ModalScreen visible title="Location" plain onClose={onClose} scrolls contentStyle={styles.page}>
      <SelectInput
        label="COUNTRY"
        title="Country"
        placeholder="Please select country"
        items={countries.data ?? []}
        isLoading={countries.status === 'loading'}
        onRetry={countries.reload}
        selected={country}
        onChangeSelectedItem={chosen => onPick({ country: chosen }, chosen)}
      />
      {country && (
        <Towns
          key={country.id}
          country={country}
          selected={town}
          onPick={chosen => onPick({ country, town: chosen }, chosen)}
        />
      )}
      {town && Boolean(town.suburbs?.length) && (
        <SelectInput
          key={town.id}
          label="SUBURB"
          title="Suburb"
          placeholder="Please select suburb"
          items={town.suburbs ?? []}
          selected={suburb}
          onChangeSelectedItem={chosen => onPick({ country, town, suburb: chosen }, chosen)}
        />
      )}
    </ModalScreen>
  );
}

interface TownsProps {
  country: LocationCountry;
  selected?: LocationCity;
  onPick: (town: LocationCity) => void;
}

/** Hidden if the country has no towns. */
function Towns({ country, selected, onPick }: TownsProps) {
  const dispatch = useDispatch();
  const { status, data, reload } = useLoad(() => dispatch(getTownSuburb(country.id)));
  if (status === 'ready' && !data?.length) return null;
  return (
    <SelectInput
      label="TOWN"
      title="Town"
      placeholder="Please select town"
      items={data ?? []}
      isLoading={status === 'loading'}
      onRetry={reload}
      selected={selected}
      onChangeSelectedItem={onPick}
    />
  );
}

const styles = StyleSheet.create({ page: { gap: 16, padding: 20 } });
