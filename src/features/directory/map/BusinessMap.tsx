import { PlacesMap } from '#/components/media/PlacesMap';
import { cdnUrl } from '#/core/platform/cdnUrl';
import type { DirectoryBusiness } from '../records';
import { COUNTRY, placeOf } from './positions';

interface Props {
  businesses: DirectoryBusiness[];
  /** The stored name of the marker picture. If it is missing, pins are shown. */
  picture?: string | null;
  onOpen: (business: DirectoryBusiness) => void;
}

/** Buttons and bars may cover the edges of the map. */
const padding = { top: 90, right: 35, bottom: 100, left: 35 };

/** Businesses on a map. Those without a position or without a name are left out. */
export function BusinessMap({ businesses, picture, onOpen }: Props) {
  const icon = picture ? cdnUrl(picture, { transformation: 'w_70,h_70' }) : undefined;
  const markers = businesses.flatMap(business => {
    const position = placeOf(business);
    const { id, name } = business;
    return position && name
      ? { id, position, label: name, picture: icon, onPress: () => onOpen(business) }
      : [];
  });
  return (
    <PlacesMap
      region={markers.length ? undefined : COUNTRY}
      fit={markers.map(({ position }) => position)}
      padding={padding}
      markers={markers}
      showsUser
    />
  );
}
