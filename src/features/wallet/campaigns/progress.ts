import type { TieredLoyalty, TieredLoyaltyLevel } from '../records';

/** The progress in percent. Without a goal, any amount spent completes the level. */
export function percentOf({ spent, goal }: Pick<TieredLoyaltyLevel, 'spent' | 'goal'>): number {
  if (goal <= 0) return spent > 0 ? 100 : 0;
  return Math.min(Math.max((spent * 100) / goal, 0), 100);
}

type Place = Pick<TieredLoyaltyLevel, 'order' | 'completed' | 'current'>;

export function stateOf(level: Place, { current_level_order }: Pick<TieredLoyalty, 'current_level_order'>) {
  const isReached = level.order === current_level_order;
  return {
    isLocked: !isReached && !level.completed,
    hasProgress: isReached || level.current || level.completed,
  };
}
