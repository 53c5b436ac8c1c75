import { sum } from '#/core/formats/money';
import { AppConfig } from '#/core/platform/config';
import { app } from '#/core/user/app';
import { deviceInfo } from '#/device/deviceInfo';
import { type CheckoutSceneParams, getProductParam } from './productTypes';
import type { PaymentMeta, PaymentMethod, PaymentSelection, PayRequest } from './records';
import { isSavedCard, tokenOf } from './savedCard';

/** Saved cards are identified by their token, coins by the id of their account. */
function getPaymentMethod(method: PaymentMethod, pin: string): PaymentSelection {
  return isSavedCard(method)
    ? {
        method: 'card',
        card_id: method.GlobalIdentifier,
        token: tokenOf(method),
        account_id: null,
        CVV: null,
        pin,
      }
    : { method: 'account', card_id: null, token: null, account_id: method.id, CVV: null, pin };
}

async function getMetaData(): Promise<PaymentMeta> {
  const device = await deviceInfo();
  const { location, business } = app.get();
  return {
    device_id: device.id,
    device_name: device.name,
    location,
    app_version: device.appVersion,
    app_name: AppConfig.APP_NAME,
    app_id: business.id,
  };
}

/** The sum of the items only: the platform adds fees and rewards itself. */
const getTotalItemAmount = ({ cart }: CheckoutSceneParams) =>
  sum(cart.filter(({ type }) => type === 'ITEM').map(({ amount }) => amount));

export const payRequest = async (
  purchase: CheckoutSceneParams,
  method: PaymentMethod,
  pin: string,
): Promise<PayRequest> => ({
  level: 'pay',
  bypass: true,
  amount: getTotalItemAmount(purchase),
  fee: 0,
  payment: getPaymentMethod(method, pin),
  meta: await getMetaData(),
  products: getProductParam(purchase),
});
