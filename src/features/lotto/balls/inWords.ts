import type { PlayedNumbers } from '../records';

/** "3, 14 and 27, power ball 9" */
export function inWords({ balls, powerballs }: PlayedNumbers): string {
  const list = (numbers: PlayedNumbers['balls']) => numbers.join(', ').replace(/, (?=[^,]*$)/, ' and ');
  const power = powerballs.length > 1 ? 'power balls' : 'power ball';
  return [list(balls), powerballs.length > 0 && `${power} ${list(powerballs)}`].filter(Boolean).join(', ');
}
