/** The progress as a whole number from 0 to 100 percent; 0 if there is no goal. */
export const levelProgress = (spent: number, goal: number): number =>
  goal > 0 ? Math.round(Math.min(Math.max(spent / goal, 0), 1) * 100) : 0;
