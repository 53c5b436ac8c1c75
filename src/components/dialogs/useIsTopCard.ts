import { use, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { observable } from '#/core/observable';
import { LeavingContext } from '../layout/leaving';

/** The open cards, the last one on top. */
const cards = observable({ open: [] as object[] });

/** A card hides the one below it: of two sizes, the edges of the lower one would show. */
export function useIsTopCard(): boolean {
  const isLeaving = use(LeavingContext);
  const [card] = useState(() => ({}));
  useLayoutEffect(() => {
    if (isLeaving) return;
    cards.set({ open: [...cards.get().open, card] });
    return () => cards.set({ open: cards.get().open.filter(other => other !== card) });
  }, [card, isLeaving]);
  const isTop = () => isLeaving || cards.get().open.at(-1) === card;
  return useSyncExternalStore(cards.subscribe, isTop, isTop);
}
