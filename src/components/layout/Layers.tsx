import { createContext, type ReactNode, use, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { type Observable, observable } from '#/core/observable';
import { LEAVE, LeavingContext } from './leaving';
import { prefersStill } from './motion';
import { Reachable } from './Reachable';

interface Held {
  id: string;
  node: ReactNode;
  isLeaving?: boolean;
}

type Shown = { layers: Held[] };

const LayersContext = createContext<Observable<Shown> | null>(null);

/**
 * Where the modals of a scene are drawn: above all of its content, yet inside it, so that a scene opened
 * from a modal covers it and going back shows it again.
 */
export function LayerHost({ children }: { children: ReactNode }) {
  const [shown] = useState(() => observable<Shown>({ layers: [] }));
  return (
    <LayersContext value={shown}>
      <Stacked shown={shown}>{children}</Stacked>
    </LayersContext>
  );
}

/** The content with the layers above it, of which only the topmost can be reached. */
function Stacked({ shown, children }: { shown: Observable<Shown>; children: ReactNode }) {
  const { layers } = useSyncExternalStore(shown.subscribe, shown.get, shown.get);
  const top = layers.findLast(({ isLeaving }) => !isLeaving);
  return (
    <>
      <Reachable when={!top} style={styles.content}>
        {children}
      </Reachable>
      {layers.map(layer => (
        <Reachable
          key={layer.id}
          when={layer === top}
          style={[StyleSheet.absoluteFill, layer.isLeaving && styles.leaving]}
        >
          <LeavingContext value={layer.isLeaving === true}>{layer.node}</LeavingContext>
        </Reachable>
      ))}
    </>
  );
}

let opened = 0;
function createId(): string {
  opened += 1;
  return String(opened);
}

/** Draws its children above the whole scene, wherever in the scene it is used. They leave as they came. */
export function Layer({ children }: { children: ReactNode }) {
  const shown = use(LayersContext);
  // Not the place in the tree: the same modal may open anew while it still leaves, and is another one then.
  const [id] = useState(createId);

  useLayoutEffect(() => {
    if (!shown) return;
    const { layers } = shown.get();
    const isNew = !layers.some(layer => layer.id === id);
    const layer = { id, node: children };
    shown.set({ layers: isNew ? [...layers, layer] : layers.map(held => (held.id === id ? layer : held)) });
  }, [shown, id, children]);

  useLayoutEffect(
    () => () => {
      if (!shown) return;
      const remove = () => shown.set({ layers: shown.get().layers.filter(layer => layer.id !== id) });
      if (prefersStill()) return remove();
      const leave = (layer: Held) => (layer.id === id ? { ...layer, isLeaving: true } : layer);
      shown.set({ layers: shown.get().layers.map(leave) });
      setTimeout(remove, LEAVE);
    },
    [shown, id],
  );

  return null;
}

const styles = StyleSheet.create({
  content: { flex: 1, pointerEvents: 'box-none' },
  leaving: { pointerEvents: 'none' },
});
