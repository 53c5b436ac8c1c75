import { useState } from 'react';
import { Button } from '#/components/Button';
import { type MapMarker, PlacesMap, type Region } from '#/components/media/PlacesMap';
import { Text } from '#/components/Text';
import { type Position, places, routeOf } from '#/core/formats/places';
import { BusinessMapModal } from '#/features/shop/widgets';
import { Column, Phone, type Samples } from './Phone';

const middle = { latitude: -22.5609, longitude: 17.0658 };
const near = { latitude: -22.5543, longitude: 17.0702 };
const town: Region = { ...middle, latitudeDelta: 0.02, longitudeDelta: 0.012 };

const shops: MapMarker[] = ['Bakery', 'Pharmacy', 'Garage'].map((label, index) => ({
  id: label,
  label,
  position: { latitude: middle.latitude + index * 0.003, longitude: middle.longitude - index * 0.002 },
}));

/** As many markers as one category may have in a whole country. */
const many: MapMarker[] = Array.from({ length: 500 }, (_, id) => ({
  id,
  label: `Shop ${id}`,
  position: { latitude: -22.5 + ((id * 37) % 100) / 50, longitude: 16 + ((id * 61) % 100) / 50 },
}));
const everywhere = many.map(({ position }) => position);

function Moved() {
  const [text, setText] = useState('Move the map');
  return (
    <>
      <Text>{text}</Text>
      <PlacesMap
        region={town}
        markers={shops}
        onMove={({ latitude, longitude }) => setText(`${latitude.toFixed(4)}, ${longitude.toFixed(4)}`)}
      />
    </>
  );
}

const ends: MapMarker[] = [
  { id: 'from', label: 'You', position: middle, isOrigin: true },
  { id: 'to', label: 'Pharmacy', position: near },
];

function Route() {
  const [route, setRoute] = useState<Position[]>([middle, near]);
  return (
    <>
      <Column>
        <Button
          label="SHOW THE WAY"
          onPress={async () => setRoute(routeOf((await places.route(middle, near)).body))}
        />
      </Column>
      <PlacesMap fit={route} markers={ends} route={route} />
    </>
  );
}

function OneBusiness() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Column>
        <Button label="SHOW THE SHOP" onPress={() => setOpen(true)} />
      </Column>
      {isOpen && <BusinessMapModal {...near} onClose={() => setOpen(false)} />}
    </>
  );
}

export default {
  'A region': (
    <Phone>
      <Moved />
    </Phone>
  ),
  'A route': (
    <Phone>
      <Route />
    </Phone>
  ),
  'One business': (
    <Phone>
      <OneBusiness />
    </Phone>
  ),
  'Hundreds of places': (
    <Phone>
      <PlacesMap fit={everywhere} markers={many} />
    </Phone>
  ),
} satisfies Samples;
