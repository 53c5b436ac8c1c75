import { useEffect, useEffectEvent, useState } from 'react';
import { useRead } from '#/core/data/store';
import { latlngOf, type Position } from '#/core/formats/places';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { locate } from '#/device/location';
import type { CabPlace } from '../records';
import { getReverseGeocoding } from '../slices/cabVelmo';

interface PickUp {
  place: CabPlace | null;
  /** Chosen by the user, so the device's location doesn't replace it. */
  isChosen: boolean;
}

const nowhere: PickUp = { place: null, isChosen: false };

/** The place where the cab picks up the user: the device's location, or another place of their choice. */
export function usePickUp(onFound: (position: Position) => void) {
  const read = useRead();
  const [{ place }, setPickUp] = useState(nowhere);

  const [find, isFinding] = useSubmit(async () => {
    const located = await locate();
    if (located.kind === 'refused') notify.toast('Location permission denied');
    if (located.kind !== 'ok') return;
    const position = { latitude: located.position.lat, longitude: located.position.lng };
    onFound(position);
    const outcome = await read(getReverseGeocoding(latlngOf(position)));
    const [here] = outcome.kind === 'ok' ? outcome.data : [];
    if (here) setPickUp(current => (current.isChosen ? current : { place: here, isChosen: false }));
  });
  const begin = useEffectEvent(() => {
    find();
  });
  useEffect(begin, []);

  return {
    pickUp: place,
    isFinding,
    choose: (chosen: CabPlace | null) => setPickUp({ place: chosen, isChosen: chosen !== null }),
    /** Uses the device's location again. */
    locateAgain: () => {
      setPickUp(current => ({ ...current, isChosen: false }));
      return find();
    },
  };
}
