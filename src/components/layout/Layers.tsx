import {
  createContext,
  type ReactNode,
  use,
  useId,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet } from 'react-native';
import { type Observable, observable } from '#/core/observable';
import { Reachable } from './Reachable';

type Shown = { layers: { id: string; node: ReactNode }[] };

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
  const top = layers.at(-1);
  return (
    <>
      <Reachable when={!top} style={styles.content}>
        {children}
      </Reachable>
      {layers.map(layer => (
        <Reachable key={layer.id} when={layer === top} style={StyleSheet.absoluteFill}>
          {layer.node}
        </Reachable>
      ))}
    </>
  );
}

/** Draws its children above the whole scene, wherever in the scene it is used. */
export function Layer({ children }: { children: ReactNode }) {
  const shown = use(LayersContext);
  const id = useId();

  useLayoutEffect(() => {
    if (!shown) return;
    const { layers } = shown.get();
    const isNew = !layers.some(layer => layer.id === id);
    const layer = { id, node: children };
    shown.set({ layers: isNew ? [...layers, layer] : layers.map(held => (held.id === id ? layer : held)) });
  }, [shown, id, children]);

  useLayoutEffect(
    () => () => shown?.set({ layers: shown.get().layers.filter(layer => layer.id !== id) }),
    [shown, id],
  );

  return null;
}

const styles = StyleSheet.create({ content: { flex: 1 } });
