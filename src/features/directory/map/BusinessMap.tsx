import { PlacesMap } from '#/components/media/PlacesMap';
import { cdnUrl } from '#/core/cdnUrl';
import type { DirectoryBusiness } from '../records';
import { COUNTRY, placeOf } from './positions';

interface Props {
  businesses: DirectoryBusiness[];
  /** The stored name of the markers' picture; a pin without one. */
  picture?: string | null;
  onOpen: (business: DirectoryBusiness) => void;
}

/** What may lie over the edges. */
const padding = { top: 90, right: 35, bottom: 100, left: 35 };

/** Businesses where they are. Whoever has no position, or no name to be listed by, has no marker. */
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
