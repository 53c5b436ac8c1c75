import type { GeoPoint } from '#/core/platform/records';
import type { CheckoutProductParam, CheckoutSceneParams } from './productTypes';

/** One row of a cart as the platform priced it. */
export interface CheckoutCartRow {
  type: 'ITEM' | 'FEE' | 'REWARD' | 'TOTAL';
  name?: string;
  amount?: number | string;
  desc?: string;
  image_name?: string;
  /** Only on rewards: the amount to spend for one. */
  spend_limit?: number | string;
  /** Only on the total. */
  currency?: string;
}

/** The account that holds the user's coins. */
export interface WalletAccount {
  id: number;
  name: string;
  nickname: string;
  balance: number;
  /** The balance converted to money. */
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
  /** Needed to charge the card. */
  CardToken: string;
  /** Not used: saved cards are charged without a CVV. */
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
  /** Always exactly one product. */
  products: [CheckoutProductParam | null];
}

/** The cardholder has to confirm: `token` opens the issuer's page, `id` names the channel of the outcome. */
export interface ThreeDsChallenge {
  require3DS: true;
  id: number | string;
  token: string;
}

interface NoChallenge {
  require3DS?: false;
}

/** A purchased token, such as a code for electricity, with the ways to use it. */
export interface PurchaseToken {
  share?: string;
  copy?: string;
  /** The SMS that redeems the token. */
  redeem?: { number: string | number; message: string };
}

/** The platform's message to the buyer, with the purchased token if there is one. */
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

/** Never stored: it leaves the device in the body of one request. */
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

/** Never stored, like `NewCard`. */
export interface NewPin {
  pin: string;
  otp: string;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    checkout: CheckoutSceneParams;
  }
}
