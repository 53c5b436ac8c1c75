import { createContext, type ReactNode, use, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { type Observable, observable } from '#/core/observable';
import { LEAVE_DURATION, LeavingContext } from './leaving';
import { prefersReducedMotion } from './motion';
import { Reachable } from './Reachable';

interface Held {
  id: string;
  node: ReactNode;
  isLeaving?: boolean;
}

type Shown = { layers: Held[] };

const LayersContext = createContext<Observable<Shown> | null>(null);

/**
 * Draws the modals of a scene above its content, but still inside the scene. A scene that is opened from a modal
 * therefore covers the modal, and going back shows it again.
 */
export function LayerHost({ children }: { children: ReactNode }) {
  const [shown] = useState(() => observable<Shown>({ layers: [] }));
  return (
    <LayersContext value={shown}>
      <Stacked shown={shown}>{children}</Stacked>
    </LayersContext>
  );
}

/** The content with the layers above it. The keyboard and screen readers reach only the topmost one. */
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

/** Draws its children above the whole scene, wherever it is used. They stay until their closing animation ends. */
export function Layer({ children }: { children: ReactNode }) {
  const shown = use(LayersContext);
  // A new id for each mount: a modal may open again while its last closing animation still runs.
  const [id] = useState(createId);

  useLayoutEffect(() => {
    if (!shown) return;
    const { layers } = shown.get();
    const isNew = !layers.some(layer => layer.id === id);
    const layer = { id, node: children };
    shown.set({ layers: isNew ? [...layers, layer] : layers.map(item => (item.id === id ? layer : item)) });
  }, [shown, id, children]);

  useLayoutEffect(
    () => () => {
      if (!shown) return;
      const remove = () => shown.set({ layers: shown.get().layers.filter(layer => layer.id !== id) });
      if (prefersReducedMotion()) return remove();
      const leave = (layer: Held) => (layer.id === id ? { ...layer, isLeaving: true } : layer);
      shown.set({ layers: shown.get().layers.map(leave) });
      setTimeout(remove, LEAVE_DURATION);
    },
    [shown, id],
  );

  return null;
}

const styles = StyleSheet.create({
  content: { flex: 1, pointerEvents: 'box-none' },
  leaving: { pointerEvents: 'none' },
});
