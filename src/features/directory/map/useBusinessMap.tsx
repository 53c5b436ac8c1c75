import List from 'lucide-react-native/icons/list';
import MapIcon from 'lucide-react-native/icons/map';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { PlacesMap } from '#/components/media/PlacesMap';
import { Colors, CommonStyles } from '#/components/theme';
import { useBack } from '#/core/back';
import type { Position } from '#/core/places';
import type { DirectoryBusiness } from '../records';
import { BusinessMap } from './BusinessMap';
import { BusinessPopUp } from './BusinessPopUp';
import { around, placeOf } from './positions';
import { RouteMap } from './RouteMap';

/** What a map shows: all businesses of a list, the way to one of them, or that one alone. */
type View = { mode: '2' } | { mode: '3' | '4'; business: DirectoryBusiness };

interface Options {
  businesses: DirectoryBusiness[];
  /** The stored name of the markers' picture. */
  picture?: string | null;
  /** The map stands there from the beginning, without a list behind it. */
  isAlone?: boolean;
}

const all: View = { mode: '2' };

/**
 * The map of a scene that lists businesses. `map` is there while it is open, `toggle` leads from the list to it and
 * back, and `popUp` tells of the marker that was pressed.
 */
export function useBusinessMap({ businesses, picture, isAlone = false }: Options) {
  const [view, setView] = useState<View | null>(isAlone ? all : null);
  const [opened, open] = useState<DirectoryBusiness | null>(null);
  const close = () => open(null);
  const showRoute = (business: DirectoryBusiness) => {
    close();
    setView({ mode: '3', business });
  };
  const isRoute = view?.mode === '3';
  const toList = () => setView(null);
  useBack(() => (isRoute ? setView(all) : toList()), isRoute || (view !== null && !isAlone));
  return {
    isRoute,
    showOne: (business: DirectoryBusiness) => setView({ mode: '4', business }),
    /** For other businesses: an open map shows them all. */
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
  if (view.mode === '2') return <BusinessMap {...{ businesses, picture, onOpen }} />;
  const { mode, business } = view;
  const position = placeOf(business);
  // Without a position there is neither a marker nor a button that leads here.
  if (!position) return null;
  const { id, name } = business;
  if (mode === '3') return <RouteMap key={id} name={name} to={position} onClose={onClose} />;
  return <OneBusiness key={id} {...{ name, position }} onPress={() => onOpen(business)} />;
}

function OneBusiness({ name, position, onPress }: { name: string; position: Position; onPress: () => void }) {
  // Another region, even an equal one, would move the map back.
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
