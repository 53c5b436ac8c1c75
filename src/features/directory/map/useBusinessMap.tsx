import List from 'lucide-react-native/icons/list';
import MapIcon from 'lucide-react-native/icons/map';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { PlacesMap } from '#/components/media/PlacesMap';
import { Colors, CommonStyles } from '#/components/theme';
import type { Position } from '#/core/formats/places';
import { useBack } from '#/core/navigation/back';
import type { DirectoryBusiness } from '../records';
import { BusinessMap } from './BusinessMap';
import { BusinessPopUp } from './BusinessPopUp';
import { around, placeOf } from './positions';
import { RouteMap } from './RouteMap';

/** What the map shows: all businesses, the route to one of them, or only one of them. */
type View = { mode: 'all' } | { mode: 'route' | 'single'; business: DirectoryBusiness };

interface Options {
  businesses: DirectoryBusiness[];
  /** The stored name of the marker picture. */
  picture?: string | null;
  /** The scene has only a map and no list, so the map is always open. */
  isAlone?: boolean;
}

const all: View = { mode: 'all' };

/**
 * The map of a scene that lists businesses. `map` is set while the map is open, `toggle` is the button
 * between list and map, and `popUp` is the dialog of the marker that was pressed.
 */
export function useBusinessMap({ businesses, picture, isAlone = false }: Options) {
  const [view, setView] = useState<View | null>(isAlone ? all : null);
  const [opened, open] = useState<DirectoryBusiness | null>(null);
  const close = () => open(null);
  const showRoute = (business: DirectoryBusiness) => {
    close();
    setView({ mode: 'route', business });
  };
  const isRoute = view?.mode === 'route';
  const toList = () => setView(null);
  useBack(() => (isRoute ? setView(all) : toList()), isRoute || (view !== null && !isAlone));
  return {
    isRoute,
    showOne: (business: DirectoryBusiness) => setView({ mode: 'single', business }),
    /** Call it when the list changes: an open map then shows all businesses again. */
    showAll: () => setView(view && all),
    map: view && (
      <Shown view={view} {...{ businesses, picture }} onOpen={open} onClose={() => setView(all)} />
    ),
    toggle: !isRoute && (view || businesses.length > 0) && (
      <IconButton
        icon={view ? List : MapIcon}
        label={view ? 'Show the list' : 'Show the map'}
        size={26}
        onPress={() => (view ? toList() : setView(all))}
        style={styles.toggle}
      />
    ),
    popUp: opened && <BusinessPopUp business={opened} onRoute={() => showRoute(opened)} onClose={close} />,
  };
}

interface ShownProps extends Omit<Options, 'isAlone'> {
  view: View;
  onOpen: (business: DirectoryBusiness) => void;
  onClose: () => void;
}

function Shown({ view, businesses, picture, onOpen, onClose }: ShownProps) {
  if (view.mode === 'all') return <BusinessMap {...{ businesses, picture, onOpen }} />;
  const { mode, business } = view;
  const position = placeOf(business);
  // Never happens: a business without a position has no marker, and no button that opens the map.
  if (!position) return null;
  const { id, name } = business;
  if (mode === 'route') return <RouteMap key={id} name={name} to={position} onClose={onClose} />;
  return <OneBusiness key={id} {...{ name, position }} onPress={() => onOpen(business)} />;
}

function OneBusiness({ name, position, onPress }: { name: string; position: Position; onPress: () => void }) {
  // Created only once, because a new region object would move the map back, even with equal values.
  const [region] = useState(() => around(position));
  return <PlacesMap region={region} markers={[{ id: name, label: name, position, onPress }]} showsUser />;
}

const styles = StyleSheet.create({
  toggle: {
    ...CommonStyles.iosShadow,
    position: 'absolute',
    bottom: 24,
    alignSelf: 'center',
    width: 60,
    height: 60,
    borderRadius: 30,
    backgroundColor: Colors.WHITE,
  },
});
