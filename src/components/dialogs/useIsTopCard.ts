import { use, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { SceneContext, SceneShownContext } from '#/core/back';
import { observable } from '#/core/observable';
import { LeavingContext } from '../layout/leaving';

interface Card {
  isNotice: boolean;
}

/** The open cards that can be seen, the last one on top; notices stand above those of the scene. */
const cards = observable({ open: [] as Card[] });

const top = ({ open } = cards.get()) => open.findLast(({ isNotice }) => isNotice) ?? open.at(-1);

/** A card hides the one below it: of two sizes, the edges of the lower one would show. */
export function useIsTopCard(): boolean {
  const isLeaving = use(LeavingContext);
  // What opens in a covered scene hides nothing above it.
  const isSeen = use(SceneShownContext) && !isLeaving;
  const isNotice = use(SceneContext) === null;
  const [card] = useState(() => ({ isNotice }));
  useLayoutEffect(() => {
    if (!isSeen) return;
    cards.set({ open: [...cards.get().open, card] });
    return () => cards.set({ open: cards.get().open.filter(other => other !== card) });
  }, [card, isSeen]);
  const isTop = () => !isSeen || top() === card;
  return useSyncExternalStore(cards.subscribe, isTop, isTop);
}
