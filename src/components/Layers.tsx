import {
  createContext,
  Fragment,
  type ReactNode,
  use,
  useId,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { type Observable, observable } from '#/core/observable';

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
      <View style={styles.content}>{children}</View>
      <Layers shown={shown} />
    </LayersContext>
  );
}

function Layers({ shown }: { shown: Observable<Shown> }) {
  const { layers } = useSyncExternalStore(shown.subscribe, shown.get, shown.get);
  return layers.map(({ id, node }) => <Fragment key={id}>{node}</Fragment>);
}

/** Draws its children at the top of the scene, wherever it stands in it. */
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

const styles = StyleSheet.create({ content: { flex: 1, minHeight: 0 } });
