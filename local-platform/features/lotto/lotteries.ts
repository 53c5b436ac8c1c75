import type { Lottery } from '#/features/lotto/records';
import { address } from '../../responses';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

interface Draw {
  name: string;
  jackpot: string;
  price: number | string;
  /** How many numbers are chosen, and out of how many. */
  balls: [number, number];
  powerballs?: [number, number];
  /** Price and jackpot of the additional draws. */
  plus1?: [price: number, jackpot: string];
  plus2?: [price: number, jackpot: string];
  endsIn: number;
}

const draws: Draw[] = [
  {
    name: 'Desert Six',
    jackpot: '12 million',
    price: 5,
    balls: [6, 49],
    plus1: [2.5, '2 million'],
    plus2: [2.5, '750 000'],
    endsIn: 2 * DAY + 5 * 60 * MINUTE,
  },
  {
    name: 'Power Five',
    jackpot: '48 million',
    price: '7.50',
    balls: [5, 45],
    powerballs: [1, 20],
    plus1: [2.5, '5 million'],
    endsIn: 4 * DAY,
  },
  { name: 'Quick Draw', jackpot: '10 000', price: 2, balls: [3, 10], endsIn: MINUTE },
  {
    name: 'Seven Wonders of the Kalahari and the Skeleton Coast',
    jackpot: '120,000,000.00',
    price: 20,
    balls: [7, 49],
    powerballs: [2, 9],
    plus2: [10, '9 million'],
    endsIn: 45 * DAY,
  },
  { name: 'Lucky Pair', jackpot: '500', price: 1.25, balls: [2, 6], endsIn: 6 * 60 * MINUTE },
  { name: 'Sunday Special', jackpot: '1 million', price: 5, balls: [6, 36], endsIn: -DAY },
];

/** Name of the lottery's picture, which shows its initials. */
export const pictureOf = (lottery: string): string => lottery.split(' ').slice(0, 2).join('-').toLowerCase();

export const startLotteries = (): Lottery[] =>
  draws.map(({ name, jackpot, price, balls, powerballs = [0, 0], plus1, plus2, endsIn }, index) => ({
    lottery_id: 21 + index,
    lottery_name: name,
    logo: index === 4 ? null : address(`/cdn/image/upload/v1/${pictureOf(name)}`),
    estimate: jackpot,
    currency: 'N$',
    gameplay_endtime: new Date(Date.now() + endsIn).toISOString(),
    line_price: price,
    line_price_currency: 'N$',
    balltoselect: balls[0],
    total_ball: balls[1],
    powerballtoselect: powerballs[0],
    total_powerball: powerballs[1],
    plus1: plus1 && { allowed: true, line_plus1_price: plus1[0], estimate: plus1[1] },
    plus2: plus2 && { allowed: true, line_plus2_price: plus2[0], estimate: plus2[1] },
  }));
