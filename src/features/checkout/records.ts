import type { GeoPoint } from '#/core/records';
import type { CheckoutProductParam, CheckoutSceneParams } from './productTypes';

/** One row of a cart as the platform priced it. */
export interface CheckoutCartRow {
  type: 'ITEM' | 'FEE' | 'REWARD' | 'TOTAL';
  name?: string;
  amount?: number | string;
  desc?: string;
  image_name?: string;
  /** On rewards: what has to be spent for one. */
  spend_limit?: number | string;
  /** On the total. */
  currency?: string;
}

/** The user's coins. */
export interface WalletAccount {
  id: number;
  name: string;
  nickname: string;
  balance: number;
  /** The balance as money. */
  nad_value: number;
  CardType?: number | null;
}

export interface SavedCard {
  GlobalIdentifier: string;
  /** Masked by the platform. */
  CardNumber: string;
  CardType?: number | null;
  ExpireMonth: string;
  ExpireYear: string;
  CardHolderName: string;
}

/** A card as the platform sends it. */
export interface SentCard extends SavedCard {
  /** What the card pays with. */
  CardToken: string;
  /** Of no use: a saved card pays without one. */
  CVV?: string | null;
}

export type PaymentMethod = WalletAccount | SavedCard;

export interface WalletPaymentMethods {
  accounts: WalletAccount[];
  cards: SavedCard[];
}

export interface PaymentSelection {
  method: 'account' | 'card';
  card_id: string | null;
  token: string | null;
  account_id: number | null;
  CVV: null;
  pin: string;
}

export interface PaymentMeta {
  device_id: string;
  device_name: string;
  location: GeoPoint;
  app_version: string;
  app_name: string;
  app_id: number;
}

export interface PayRequest {
  level: 'pay';
  bypass: true;
  amount: number;
  fee: 0;
  payment: PaymentSelection;
  meta: PaymentMeta;
  /** Always one. */
  products: [CheckoutProductParam | null];
}

/** The card issuer asks the cardholder to confirm: `token` opens its page, `id` names the outcome's channel. */
export interface ThreeDsChallenge {
  require3DS: true;
  id: number | string;
  token: string;
}

interface NoChallenge {
  require3DS?: false;
}

/** What the user takes along from a purchase. */
export interface PurchaseToken {
  share?: string;
  copy?: string;
  /** The text message that redeems it. */
  redeem?: { number: string | number; message: string };
}

/** What the buyer is told, and gets to take along. */
export interface Receipt extends PurchaseToken {
  message?: string;
}

export type PayResultData = ThreeDsChallenge | (PurchaseToken & NoChallenge);

export interface PayResult {
  success: true;
  message?: string;
  data?: PayResultData | null;
}

export interface AddCardResult {
  success: true;
  message?: string;
  data?: ThreeDsChallenge | NoChallenge | null;
}

/** Leaves the device in the body of one request, and is kept nowhere. */
export interface NewCard {
  cardNumber: string;
  expiryMonth: string;
  expiryYear: string;
  cvv: string;
  cardHolderName: string;
  /** Empty unless it is a business card. */
  businessName: string;
  businessAddress: string;
}

/** Kept no longer than a card: it leaves the device in one request. */
export interface NewPin {
  pin: string;
  otp: string;
}

declare module '#/core/router' {
  interface SceneParams {
    checkout: CheckoutSceneParams;
  }
}
