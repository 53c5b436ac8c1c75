import type { Lottery, LottoLine } from './records';

export const MOST_LINES = 30;

export const emptyLine: LottoLine = { balls: [], powerballs: [], quickpick: 0 };

type Kind = 'balls' | 'powerballs';

const neededOf = ({ balltoselect, powerballtoselect }: Lottery) => ({
  balls: balltoselect,
  powerballs: powerballtoselect,
});

/** Adds a number to the line, or removes it. Null if the line is already full. */
export function toggle(line: LottoLine, lottery: Lottery, kind: Kind, number: number): LottoLine | null {
  const chosen = line[kind];
  const others = chosen.filter(other => other !== number);
  const isNew = others.length === chosen.length;
  if (isNew && chosen.length >= neededOf(lottery)[kind]) return null;
  return { ...line, [kind]: isNew ? [...chosen, number] : others, quickpick: 0 };
}

/** Draws `count` different random numbers from 1 to `top`. */
function draw(count: number, top: number): number[] {
  const left = Array.from({ length: top }, (_, index) => index + 1);
  return Array.from({ length: Math.min(count, top) }, () =>
    left.splice(Math.floor(Math.random() * left.length), 1),
  ).flat();
}

export const quickPick = (lottery: Lottery): LottoLine => ({
  balls: draw(lottery.balltoselect, lottery.total_ball),
  powerballs: draw(lottery.powerballtoselect, lottery.total_powerball),
  quickpick: 1,
});

export const isComplete = ({ balls, powerballs }: LottoLine, lottery: Lottery): boolean =>
  balls.length >= lottery.balltoselect && powerballs.length >= lottery.powerballtoselect;
