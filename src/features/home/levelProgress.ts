/** Per cent of the goal, whole and never outside the bar; without a goal there is nothing to reach. */
export const levelProgress = (spent: number, goal: number): number =>
  goal > 0 ? Math.round(Math.min(Math.max(spent / goal, 0), 1) * 100) : 0;
