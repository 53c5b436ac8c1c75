import type { CheckoutCartRow } from '#/features/checkout';

type Flag = boolean | number | string | null;

export interface Lottery {
  lottery_id: number | string;
  lottery_name: string;
  /** Full address. */
  logo?: string | null;
  /** What can be won. */
  estimate: number | string;
  currency: string;
  gameplay_endtime: string;
  line_price: number | string;
  line_price_currency: string;
  /** How many numbers a line takes, never more than there are. */
  balltoselect: number;
  powerballtoselect: number;
  /** The highest numbers. */
  total_ball: number;
  total_powerball: number;
  plus1?: AddOn & { line_plus1_price: number | string };
  plus2?: AddOn & { line_plus2_price: number | string };
}

/** A further draw for the same numbers. */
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
  /** 1 while the numbers are those of chance. */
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
  /** Address of the lottery's terms. */
  terms: string;
}

export interface LottoHistoryTicket {
  id: number | string;
  ticket_id: number | string;
  lotto_name: string;
  lotto_image?: string | null;
  ticket_purchase_date: string;
  /** Once it has been asked for. */
  ticket?: LottoTicketDetail;
}

export interface LottoTicketDetail {
  lines: (PlayedNumbers & { winnings: number | string; quickpick?: Flag })[];
  reference: string;
  lotto_plus_one: string;
  lotto_plus_two: string;
}

export interface LottoTicketCartInfo {
  /** What checkout pays for, unchanged. */
  data: { type: 'lotto' };
  checkout: CheckoutCartRow[];
}

declare module '#/core/router' {
  interface SceneParams {
    playLotto: { lotto: Lottery };
    selectNumbers: {
      /** The place of the line on the ticket. */
      gameIndex: number;
      lotto: Lottery;
    };
  }
}
