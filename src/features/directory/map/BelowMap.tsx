import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Reachable } from '#/components/layout/Reachable';
import { useFocusHere } from '#/components/layout/useFocusHere';
import { lowerKeyboard } from '#/device/keyboard';

interface Props {
  /** With all that stands around it; nothing while the list shows. */
  map: ReactNode;
  children: ReactNode;
}

/** A list that stays beneath its map: whoever comes back finds it as they left it. */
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
  // The list's search is still there.
  useEffect(() => lowerKeyboard(), []);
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
