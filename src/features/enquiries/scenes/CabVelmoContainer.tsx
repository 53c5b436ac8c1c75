import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SearchField } from '#/components/fields/SearchField';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { getFrame } from '#/components/layout/useFrame';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { LocateButton } from '#/components/media/LocateButton';
import { type MapMarker, PlacesMap, type Region } from '#/components/media/PlacesMap';
import { Colors } from '#/components/theme';
import { wholeList } from '#/core/data/page';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import type { Position } from '#/core/formats/places';
import { useSubmit } from '#/core/forms/useSubmit';
import { goBack, useBack } from '#/core/navigation/back';
import type { SceneParams } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { requestOf } from '../cab/request';
import { Summary } from '../cab/Summary';
import { usePickUp } from '../cab/usePickUp';
import type { CabPlace } from '../records';
import { getSuggestedLocations, requestGrab } from '../slices/cabVelmo';

const capital: Position = { latitude: -22.563906, longitude: 17.085548 };
const SPAN = 0.0922;
const padding = { top: 100, right: 100, bottom: 100, left: 100 };

function around(position: Position): Region {
  const { width, height } = getFrame();
  return { ...position, latitudeDelta: SPAN, longitudeDelta: (SPAN * width) / height };
}

/** Orders a cab from where the user is to a place that is found by its name. */
export default function CabVelmoContainer({ app_id_value }: SceneParams['cabVelmo']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isTyping = useKeyboardShown();
  const [region, setRegion] = useState(() => around(capital));
  const {
    pickUp,
    isFinding,
    choose: setPickUp,
    locateAgain,
  } = usePickUp(position => setRegion(around(position)));
  const [dropOff, setDropOff] = useState<CabPlace | null>(null);
  const [text, setText] = useState('');

  const found = usePager(
    null,
    async () => {
      if (!text.trim()) return { kind: 'ok', data: wholeList<CabPlace>([]) };
      const outcome = await dispatch(getSuggestedLocations(text));
      return outcome.kind === 'ok' ? { kind: 'ok', data: wholeList(outcome.data) } : outcome;
    },
    text,
  );
  /** The search asks for the missing place: first the destination, then the pick-up place. */
  const choose = (place: CabPlace) => {
    if (dropOff) setPickUp(place);
    else setDropOff(place);
    setText('');
  };
  // Not during a search: the device's location may arrive while the user is looking for another place.
  const isReady = pickUp !== null && dropOff !== null && text === '';
  const clearDropOff = () => setDropOff(null);
  useBack(clearDropOff, isReady);

  const [request, isRequesting] = useSubmit(async () => {
    if (!pickUp || !dropOff) return;
    const outcome = await dispatch(requestGrab(requestOf(pickUp, dropOff, app_id_value), token));
    if (outcome.kind !== 'ok') return;
    notify.alert('Success', outcome.data.message);
    clearDropOff();
    locateAgain();
  }, 'cab');

  const markers: MapMarker[] = [
    ...(pickUp ? [{ id: 'pickUp', label: pickUp.name, position: pickUp, isOrigin: true }] : []),
    ...(dropOff ? [{ id: 'dropOff', label: dropOff.name, position: dropOff }] : []),
  ];

  return (
    <Screen
      title="Cab Velmo"
      // The header has Back if the footer has no close button, as in `Summary`, or if an overlay covers it.
      onBack={isReady || isRequesting ? goBack : null}
      isBusy={isRequesting}
      footer={
        isReady ? (
          <Summary
            pickUp={pickUp}
            dropOff={dropOff}
            onChangePickUp={() => setPickUp(null)}
            onChangeDropOff={clearDropOff}
            onRequest={request}
          />
        ) : (
          <FooterClose />
        )
      }
    >
      {!isReady && (
        <View style={styles.search}>
          <SearchField
            value={text}
            onChangeText={setText}
            placeholder={dropOff ? 'Where do we pick you up?' : 'Where are you Going? Search Here!'}
          />
        </View>
      )}
      {text !== '' && (
        <View style={styles.found}>
          <PagedList
            pager={found}
            keyOf={({ name, latitude, longitude }) => `${name} ${latitude},${longitude}`}
            empty="No place found"
            renderRow={place => (
              <ListRow title={place.name} detail={place.address} onPress={() => choose(place)} />
            )}
          />
        </View>
      )}
      <PlacesMap
        region={isReady ? undefined : region}
        // There is no room for both places above the keyboard.
        fit={isReady && !isTyping ? [pickUp, dropOff] : undefined}
        padding={padding}
        markers={markers}
      />
      {!isReady && !isTyping && text === '' && (
        <LocateButton disabled={isFinding} onPress={locateAgain} style={styles.locate} />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  search: { padding: 8, backgroundColor: '#FFE95A' },
  found: { flex: 1, backgroundColor: Colors.WHITE },
  locate: { bottom: 28, alignSelf: 'center' },
});
