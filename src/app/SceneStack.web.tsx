import {
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { pressBack } from '#/core/navigation/back';
import { listenForBack } from '#/core/navigation/backEvents';
import { sceneStack } from '#/core/navigation/sceneStack';
import { ignoreSecondTap } from '#/core/navigation/taps';
import { useLatest } from '#/core/useLatest';
import { ArrivalContext } from './arrival';
import { Scene } from './Scene';
import { leaveStaticCopy, type Move, moveIn, whenFontsLoaded } from './sceneMoves';

interface Turn {
  /** The scene on top, and the direction of its transition. */
  top: string;
  move: Move;
  /** The previous scene. It is visible until the new one has moved in. */
  before?: string;
  keys: string[];
}

const elementOf = ({ current }: RefObject<View | null>) => current as unknown as HTMLElement;

/** Shows the scene on top once it has rendered completely. Until then the previous one stays visible. */
export function SceneStack() {
  const routes = useSyncExternalStore(sceneStack.subscribe, sceneStack.routes, sceneStack.routes);
  const keys = routes.map(({ key }) => key);
  const top = keys.at(-1) ?? '';
  const [turn, setTurn] = useState<Turn>({ top, move: 'fade', keys });
  const [arrived, setArrived] = useState<string[]>([]);
  const stack = useRef<View>(null);
  const staticCopies = useRef<View>(null);
  const { move, before } = turn;
  const hasArrived = arrived.includes(top);

  if (top !== turn.top) {
    const move = turn.keys.includes(top) ? 'back' : keys.includes(turn.top) ? 'forward' : 'fade';
    setTurn({ top, move, before: turn.top, keys });
  }

  useEffect(() => listenForBack(pressBack), []);

  useLayoutEffect(() => {
    const scene = elementOf(stack).lastElementChild as HTMLElement;
    if (!hasArrived || scene.id !== top) return;
    return moveIn(move, scene, elementOf(staticCopies), () =>
      setTurn(current => ({ ...current, before: undefined })),
    );
  }, [hasArrived, top, move]);

  // `POSITIVE_INFINITY`: however long the scene took to load, the user may have tapped again while waiting.
  useLayoutEffect(() => {
    if (hasArrived && top) ignoreSecondTap(Number.POSITIVE_INFINITY);
  }, [hasArrived, top]);

  return (
    <View style={styles.stage}>
      <View ref={stack} style={styles.stage}>
        {routes.map(route => {
          const { key } = route;
          const isTop = key === top;
          return (
            <Place
              key={key}
              id={key}
              isCovered={!isTop}
              isSeen={isTop ? hasArrived : key === before}
              staticCopies={staticCopies}
              onArrived={() => setArrived(current => [...current, key])}
            >
              <Scene route={route} isShown={isTop} />
            </Place>
          );
        })}
      </View>
      <View ref={staticCopies} style={[styles.scene, styles.still]} />
      <SpinnerOverlay loadingStatus={!hasArrived} />
    </View>
  );
}

interface PlaceProps {
  id: string;
  isCovered: boolean;
  isSeen: boolean;
  staticCopies: RefObject<View | null>;
  onArrived: () => void;
  children: ReactNode;
}

function Place({ id, isCovered, isSeen, staticCopies, onArrived, children }: PlaceProps) {
  const place = useRef<View>(null);
  const wasSeen = useLatest(isSeen);
  const arrived = useLatest(onArrived);
  const [reportArrival] = useState(() => () => whenFontsLoaded(() => arrived.current()));

  useLayoutEffect(() => {
    const scene = elementOf(place);
    return () => {
      if (wasSeen.current && staticCopies.current) leaveStaticCopy(scene, elementOf(staticCopies));
    };
  }, [staticCopies, wasSeen]);

  return (
    <View
      ref={place}
      id={id}
      aria-hidden={isCovered}
      // An invisible scene is still laid out: otherwise the browser wouldn't load the fonts of its texts.
      style={[styles.scene, !isSeen && (isCovered ? styles.covered : styles.unseen)]}
    >
      <ArrivalContext value={reportArrival}>{children}</ArrivalContext>
    </View>
  );
}

const styles = StyleSheet.create({
  // With "hidden" a browser would scroll to a field that gets the focus while it slides in.
  stage: { flex: 1, overflow: 'clip' as 'hidden' },
  scene: StyleSheet.absoluteFill,
  // Stays in the layout, so that a list keeps its scroll position if it changes while it is covered.
  covered: { contentVisibility: 'hidden' } as object,
  unseen: { opacity: 0 },
  still: { pointerEvents: 'none' },
});
