import type { CheckoutCartRow } from '#/features/checkout';

type Flag = boolean | number | string | null;

export interface Lottery {
  lottery_id: number | string;
  lottery_name: string;
  /** A full URL. */
  logo?: string | null;
  /** The estimated jackpot. */
  estimate: number | string;
  currency: string;
  gameplay_endtime: string;
  line_price: number | string;
  line_price_currency: string;
  /** How many numbers the user chooses per line, at most as many as there are. */
  balltoselect: number;
  powerballtoselect: number;
  /** The highest number that can be chosen. */
  total_ball: number;
  total_powerball: number;
  plus1?: AddOn & { line_plus1_price: number | string };
  plus2?: AddOn & { line_plus2_price: number | string };
}

/** An additional draw with the same numbers. */
interface AddOn {
  allowed: Flag;
  estimate: number | string;
}

export interface PlayedNumbers {
  /** In the order in which they were chosen or drawn. */
  balls: (number | string)[];
  powerballs: (number | string)[];
}

export interface LottoLine extends PlayedNumbers {
  balls: number[];
  powerballs: number[];
  /** 1 if the numbers were drawn at random and not changed since. */
  quickpick: 0 | 1;
}

export interface LottoReservationRequest {
  lottery_id: number | string;
  lines: LottoLine[];
  lotto_plus_one: boolean;
  lotto_plus_two: boolean;
}

export interface LottoReservation {
  ticket_id: number | string;
  selection: {
    lotto_name: string;
    lotto_plus_one: Flag;
    lotto_plus_two: Flag;
    lines: PlayedNumbers[];
  };
  draw_date: string;
  line_count: number | string;
  line_cost: number | string;
  total_cost: number | string;
  reference: string;
  /** The URL of the lottery's terms. */
  terms: string;
}

export interface LottoHistoryTicket {
  id: number | string;
  ticket_id: number | string;
  lotto_name: string;
  lotto_image?: string | null;
  ticket_purchase_date: string;
  /** Set once the details have been loaded. */
  ticket?: LottoTicketDetail;
}

export interface LottoTicketDetail {
  lines: (PlayedNumbers & { winnings: number | string; quickpick?: Flag })[];
  reference: string;
  lotto_plus_one: string;
  lotto_plus_two: string;
}

export interface LottoTicketCartInfo {
  /** The product, which is passed to checkout unchanged. */
  data: { type: 'lotto' };
  checkout: CheckoutCartRow[];
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    playLotto: { lotto: Lottery };
    selectNumbers: {
      /** The index of the line on the ticket. */
      gameIndex: number;
      lotto: Lottery;
    };
    gameSummary: { ticket?: LottoReservation };
  }
}
