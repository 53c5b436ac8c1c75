import { sum } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import type {
  Lottery,
  LottoHistoryTicket,
  LottoLine,
  LottoReservation,
  LottoTicketDetail,
} from '#/features/lotto/records';
import { demoUsers } from '../../demoUsers';
import type { Feature, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { address, paginate, refuse } from '../../responses';
import { saveQuote } from '../checkout/checkout';
import { pictureOf, startLotteries } from './lotteries';

interface Ticket {
  id: number;
  user_id: number;
  lottery: Lottery;
  lines: (LottoLine & { winnings: number | string })[];
  plusOne: boolean;
  plusTwo: boolean;
  cost: number;
  /** Missing while the ticket is only reserved. */
  bought?: string;
}

declare module '../../platform' {
  interface PlatformState {
    lotteries: Lottery[];
    /** The newest first. */
    lottoTickets: Ticket[];
  }
}

const MOST_LINES = 30;

export const lotto: Feature = platform => {
  platform.seed('lotteries', startLotteries);
  platform.seed('lottoTickets', ({ lotteries }) => oldTickets(lotteries));

  platform.get('/api/v1/lotto/lotteries', ({ user }) => ({
    data: platform.state.lotteries.map(lottery => inCurrencyOf(user, lottery)),
  }));

  platform.get('/api/v1/lotto/lottery/:id', request => ({
    data: inCurrencyOf(request.user, findLottery(platform.state, request.number('id'))),
  }));

  platform.get('/api/v1/lotto/tickets', request => {
    const own = platform.state.lottoTickets.filter(
      ({ user_id, bought }) => user_id === request.user.id && bought,
    );
    return { data: paginate(own.map(describe), request, 50) };
  });

  platform.get('/api/v1/lotto/ticket/:id', request => {
    const { id, lines, plusOne, plusTwo } = findTicket(platform.state, request);
    const data: LottoTicketDetail = {
      lines,
      reference: referenceOf(id),
      lotto_plus_one: plusOne ? 'Yes' : 'No',
      lotto_plus_two: plusTwo ? 'Yes' : 'No',
    };
    return { data };
  });

  platform.post('/api/v1/lotto/ticket/reserve', request => {
    const { state } = platform;
    const lottery = findLottery(state, request.number('lottery_id'));
    refuseClosed(lottery);
    const { lines, lotto_plus_one, lotto_plus_two } = request.body;
    const plusOne = readAddOn(lotto_plus_one, lottery.plus1);
    const plusTwo = readAddOn(lotto_plus_two, lottery.plus2);
    const pricePerLine = lineCost(lottery, plusOne, plusTwo);
    const played = readLines(lines, lottery);
    const ticket: Ticket = {
      id: Math.max(...state.lottoTickets.map(({ id }) => id)) + 1,
      user_id: request.user.id,
      lottery,
      lines: played,
      plusOne,
      plusTwo,
      cost: sum(played.map(() => pricePerLine)),
    };
    state.lottoTickets.unshift(ticket);
    return { data: reservationOf(ticket, pricePerLine) };
  });

  platform.get('/api/v1/lotto/ticket/:id/checkout', request => {
    request.number('app_id');
    const ticket = findTicket(platform.state, request);
    if (ticket.bought) throw refuse(200, 'This ticket is paid already.');
    const { id, lottery, lines, cost } = ticket;
    refuseClosed(lottery);
    const product = { type: 'lotto', ticket_id: id } as const;
    const checkout = saveQuote(platform.state, request.user, {
      product,
      rows: [
        {
          type: 'ITEM',
          name: lottery.lottery_name,
          desc: `${lines.length} ${lines.length === 1 ? 'line' : 'lines'}, ${referenceOf(id)}`,
          amount: cost,
          image_name: pictureOf(lottery.lottery_name),
        },
      ],
      onPaid() {
        ticket.bought = new Date().toISOString();
        return { message: 'Good luck!' };
      },
    });
    return { data: { data: product, checkout } };
  });
};

/** Prices are in the currency of the user's country, in which the ticket is also paid. */
function inCurrencyOf({ app_country }: Account, lottery: Lottery): Lottery {
  const currency = app_country?.currency_symbol ?? lottery.currency;
  return { ...lottery, currency, line_price_currency: currency };
}

const referenceOf = (id: number) => `LM${id}`;

function findLottery({ lotteries }: PlatformState, id: number): Lottery {
  const lottery = lotteries.find(({ lottery_id }) => lottery_id === id);
  if (!lottery) throw refuse(404, 'There is no such lottery.');
  return lottery;
}

function refuseClosed({ gameplay_endtime }: Lottery) {
  if (new Date(gameplay_endtime) <= new Date()) throw refuse(200, 'This draw is closed.');
}

function findTicket({ lottoTickets }: PlatformState, request: PlatformRequest<Account>): Ticket {
  const id = request.number('id');
  const ticket = lottoTickets.find(ticket => ticket.id === id && ticket.user_id === request.user.id);
  if (!ticket) throw refuse(404, 'There is no such ticket.');
  return ticket;
}

function readAddOn(isWanted: unknown, addOn: Lottery['plus1'] | Lottery['plus2']): boolean {
  if (isWanted && !addOn?.allowed) throw refuse(200, 'This lottery has no such add-on game.');
  return Boolean(isWanted);
}

const lineCost = ({ line_price, plus1, plus2 }: Lottery, plusOne: boolean, plusTwo: boolean): number =>
  sum([line_price, plusOne ? plus1?.line_plus1_price : 0, plusTwo ? plus2?.line_plus2_price : 0]);

/** Checks that the numbers are complete, different and in range. */
const isPlayable = (numbers: unknown, count: number, top: number): numbers is number[] =>
  Array.isArray(numbers) &&
  numbers.length === count &&
  new Set(numbers).size === count &&
  numbers.every(number => Number.isInteger(number) && number >= 1 && number <= top);

function readLines(lines: unknown, lottery: Lottery): Ticket['lines'] {
  if (!Array.isArray(lines) || !lines.length || lines.length > MOST_LINES)
    throw refuse(200, `A ticket has 1 to ${MOST_LINES} lines.`);
  return lines.map(({ balls, powerballs, quickpick }: LottoLine, index) => {
    const { balltoselect, total_ball, powerballtoselect, total_powerball } = lottery;
    const isComplete =
      isPlayable(balls, balltoselect, total_ball) &&
      isPlayable(powerballs, powerballtoselect, total_powerball);
    if (!isComplete) throw refuse(200, `Please choose the numbers of game ${index + 1} again.`);
    return { balls, powerballs, quickpick, winnings: 0 };
  });
}

const reservationOf = (ticket: Ticket, pricePerLine: number): LottoReservation => ({
  ticket_id: ticket.id,
  selection: {
    lotto_name: ticket.lottery.lottery_name,
    lotto_plus_one: ticket.plusOne,
    lotto_plus_two: ticket.plusTwo,
    lines: ticket.lines,
  },
  draw_date: ticket.lottery.gameplay_endtime.slice(0, 10),
  line_count: ticket.lines.length,
  line_cost: pricePerLine.toFixed(2),
  total_cost: ticket.cost.toFixed(2),
  reference: referenceOf(ticket.id),
  terms: address('/services/terms-conditions'),
});

const describe = ({ id, lottery, bought = '' }: Ticket): LottoHistoryTicket => ({
  id,
  ticket_id: id,
  lotto_name: lottery.lottery_name,
  lotto_image: lottery.logo,
  ticket_purchase_date: bought,
});

/** Selma's earlier tickets: one with a few lines, one with a single line and one with as many as possible. */
const oldTickets = (lotteries: Lottery[]): Ticket[] =>
  [3, 1, MOST_LINES].flatMap((count, index) => {
    const lottery = lotteries[index];
    if (!lottery) return [];
    const { balltoselect, total_ball, powerballtoselect } = lottery;
    const lines = Array.from({ length: count }, (_, line) => ({
      balls: Array.from({ length: balltoselect }, (_, ball) => ((line + ball * 3) % total_ball) + 1),
      powerballs: Array.from({ length: powerballtoselect }, (_, ball) => ball + 4),
      quickpick: (index === 1 ? 1 : 0) as 0 | 1,
      winnings: line === 2 ? '125.50' : 0,
    }));
    return {
      id: 700_100 - index,
      user_id: demoUsers.selma.id,
      lottery,
      lines,
      plusOne: index === 0,
      plusTwo: false,
      cost: sum(lines.map(() => lottery.line_price)),
      bought: `2026-0${6 - index}-05 14:30:00`,
    };
  });
