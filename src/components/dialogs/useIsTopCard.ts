import { use, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { SceneContext } from '#/core/navigation/back';
import { observable } from '#/core/observable';
import { LeavingContext } from '../layout/leaving';

interface Card {
  /** The id of the card's scene. A notice has none, as it lies above all scenes. */
  scene?: string;
}

/** The open cards, in the order in which they were opened. */
const cards = observable({ open: [] as Card[] });

const topOf = (scene: Card['scene'], { open } = cards.get()) =>
  open.findLast(card => !card.scene) ?? open.findLast(card => card.scene === scene);

/** Whether a card is the top one of its scene. Cards below it have to hide, as larger ones would stick out. */
export function useIsTopCard(): boolean {
  const isLeaving = use(LeavingContext);
  const scene = use(SceneContext)?.id;
  const [card] = useState<Card>(() => ({ scene }));
  useLayoutEffect(() => {
    if (isLeaving) return;
    cards.set({ open: [...cards.get().open, card] });
    return () => cards.set({ open: cards.get().open.filter(other => other !== card) });
  }, [card, isLeaving]);
  const isTop = () => isLeaving || topOf(card.scene) === card;
  return useSyncExternalStore(cards.subscribe, isTop, isTop);
}
