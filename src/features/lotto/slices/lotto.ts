import { type Action, defineOperation, type Failure, givesReason } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, numberOf, sameId, textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import { readCart } from '#/features/checkout/slices/readCart';
import { emptyLine } from '../lines';
import type {
  Lottery,
  LottoHistoryTicket,
  LottoLine,
  LottoReservation,
  LottoReservationRequest,
  LottoTicketCartInfo,
  LottoTicketDetail,
  PlayedNumbers,
} from '../records';

type Id = number | string;

const atMost = (needed: unknown, there: unknown) => Math.min(numberOf(needed ?? 0), numberOf(there ?? 0));

/** Reads a lottery. A line never needs more numbers than there are. */
function readLottery(lottery: Lottery): Lottery {
  const { balltoselect, total_ball, powerballtoselect, total_powerball } = lottery;
  // Throws if the price is missing.
  numberOf(lottery.line_price);
  return {
    ...lottery,
    lottery_name: textOf(lottery.lottery_name),
    currency: textOf(lottery.currency),
    estimate: textOf(lottery.estimate),
    line_price_currency: textOf(lottery.line_price_currency),
    balltoselect: atMost(balltoselect, total_ball),
    total_ball: numberOf(total_ball),
    powerballtoselect: atMost(powerballtoselect, total_powerball),
    total_powerball: numberOf(total_powerball ?? 0),
  };
}

/** Whether a lottery has all that is needed to play: its price, and how many numbers there are. */
function isPlayable(lottery: Lottery): boolean {
  try {
    return Boolean(readLottery(lottery));
  } catch {
    return false;
  }
}

const readLines = <Line extends PlayedNumbers>(lines: Line[]) =>
  wholeList(lines).rows.map(line => ({
    ...line,
    balls: wholeList(line.balls).rows,
    powerballs: listOf(line.powerballs),
  }));

const GENERAL_MESSAGE = `${ERROR_MESSAGE}, please try again.`;

const isNormalRefusal = ({ kind, status = 0 }: Failure) => kind === 'refused' && status < 300;

/** If the platform refuses a list, "TRY AGAIN" takes its place, so no toast is needed. */
const loadOptions = {
  notice: (failure: Failure) => {
    if (!isNormalRefusal(failure)) notify.toast(GENERAL_MESSAGE);
  },
};

export const getAllLotteries = defineOperation({
  type: 'GET_ALL_LOTTERIES',
  request: (token: Token) => api.get(path`/api/v1/lotto/lotteries`, token),
  pick(body: { data: Lottery[] }) {
    const { rows } = wholeList(body.data);
    const whole = rows.filter(isPlayable);
    // Incomplete lotteries are left out. Only if all are incomplete, the whole response fails.
    return wholeList((whole.length ? whole : rows).map(readLottery));
  },
  ...loadOptions,
});

export const getLottery = defineOperation({
  type: 'GET_LOTTERY',
  request: (token: Token, id: Id) => api.get(path`/api/v1/lotto/lottery/${id}`, token),
  pick: (body: { data: Lottery }) => readLottery(body.data),
  ...loadOptions,
});

/** The newest tickets. Further pages are never loaded. */
export const getUserLottoHistory = defineOperation({
  type: 'GET_USER_LOTTO_HISTORY',
  request: (token: Token) => api.get(path`/api/v1/lotto/tickets`, token),
  pick: (body: { data: Paginator<LottoHistoryTicket> }) => wholeList(body.data.data),
  ...loadOptions,
});

export const getLottoTicketDetails = defineOperation({
  type: 'GET_LOTTO_TICKET_DETAILS',
  request: (token: Token, ticketId: Id) => api.get(path`/api/v1/lotto/ticket/${ticketId}`, token),
  pick: ({ data }: { data: LottoTicketDetail }, _token, ticketId) => ({
    ticketId,
    ticket: { ...data, lines: readLines(data.lines) },
  }),
  ...loadOptions,
});

/** Reserves a ticket until it is paid. */
export const reserveLottoTicket = defineOperation({
  type: 'RESERVE_LOTTO_TICKET',
  request: (token: Token, ticket: LottoReservationRequest) =>
    api.post(path`/api/v1/lotto/ticket/reserve`, token, ticket),
  pick: ({ data }: { data: LottoReservation }) => ({
    ...data,
    selection: { ...data.selection, lines: readLines(data.selection.lines) },
  }),
  notice: failure => notify.alert('Error', givesReason(failure) ? failure.message : GENERAL_MESSAGE),
  emptyText: 'There was an error when adding payment',
});

export const getLottoTicketCartInfo = defineOperation({
  type: 'GET_LOTTO_TICKET_CART_INFO',
  request: (token: Token, ticketId: Id, appId: number) =>
    api.get(path`/api/v1/lotto/ticket/${ticketId}/checkout`, token, { app_id: appId }),
  pick: ({ data: { data, checkout } }: { data: LottoTicketCartInfo }): LottoTicketCartInfo => {
    if (!data?.type) throw new TypeError('The ticket names no product');
    return { data, checkout: readCart(checkout) };
  },
  notice: failure => notify.toast(isNormalRefusal(failure) ? failure.message : GENERAL_MESSAGE),
});

export const setLottoGames = (lines: LottoLine[]): Action => ({ type: 'SET_LOTTO_GAMES', payload: lines });

export const LottoReducer = defineSlice({
  /** The ticket that the user is filling in. */
  lottoGames: [emptyLine],
})
  .follow(getAllLotteries, {
    loading: 'isGetAllLotteriesLoading',
    error: 'getAllLotteriesError',
    rows: 'allLotteries',
    empty: null,
  })
  .follow(getLottery, { loading: 'isGetLotteryLoading', error: 'getLotteryError', result: 'lottery' })
  .follow(getUserLottoHistory, {
    loading: 'isGetUserLottoHistoryLoading',
    error: 'getUserLottoHistoryError',
    rows: 'userLottoHistory',
    empty: null,
  })
  .follow(
    getLottoTicketDetails,
    { loading: 'isGetLottoTicketDetailsLoading', error: 'getLottoTicketDetailsError' },
    {
      success: ({ ticketId, ticket }, { userLottoHistory }) => ({
        userLottoHistory:
          userLottoHistory?.map(row => (sameId(row.ticket_id, ticketId) ? { ...row, ticket } : row)) ?? null,
      }),
    },
  )
  .follow(reserveLottoTicket, {
    loading: 'isReserveLottoTicketLoading',
    error: 'reserveLottoTicketError',
    result: 'reserveLottoTicketSuccess',
  })
  .follow(getLottoTicketCartInfo, {
    loading: 'isGetLottoTicketCartInfoLoading',
    error: 'getLottoTicketCartInfoError',
    result: 'lottoTicketCartInfo',
  })
  .on('SET_LOTTO_GAMES', lottoGames => ({ lottoGames }));
