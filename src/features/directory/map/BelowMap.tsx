import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Reachable } from '#/components/layout/Reachable';
import { useFocusHere } from '#/components/layout/useFocusHere';
import { hidePhoneKeyboard } from '#/device/keyboard';

interface Props {
  /** The map with its header and buttons; null while the list is shown. */
  map: ReactNode;
  children: ReactNode;
}

/** Keeps the list mounted below the map, so that it is unchanged when the map closes. */
export const BelowMap = ({ map, children }: Props) => (
  <>
    <Reachable when={!map} aria-hidden={Boolean(map)} style={styles.list}>
      {children}
    </Reachable>
    {map && <Cover>{map}</Cover>}
  </>
);

function Cover({ children }: { children: ReactNode }) {
  const focus = useFocusHere();
  // The search field of the list stays mounted, so its keyboard has to be closed here.
  useEffect(() => hidePhoneKeyboard(), []);
  return (
    <View ref={focus} tabIndex={-1} style={styles.map}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  map: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
});
