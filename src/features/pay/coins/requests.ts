import { defineOperation } from '#/core/data/operation';
import { isShownInside } from '#/core/navigation/links';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { listOf, textOf } from '#/core/platform/read';
import { app } from '#/core/user/app';
import { deviceInfo } from '#/device/deviceInfo';
import type { BuyQuerlMethods } from '../records';

const readMethod = <Method extends BuyQuerlMethods['card']>(method: Method): Method => ({
  ...method,
  cost: textOf(method.cost),
  processing_time: textOf(method.processing_time),
});

export const getBuyMethods = defineOperation({
  type: 'GET_BUY_METHODS',
  request: (token: Token) => api.get(path`/api/wallet/querls/buy-methods`, token),
  accept: ({ body }) => Boolean(body?.data),
  pick: ({ data }: { data: BuyQuerlMethods }): BuyQuerlMethods => ({
    card: readMethod({ ...data.card }),
    other: listOf(data.other).map(method => ({
      ...readMethod(method),
      name: textOf(method.name),
      message: textOf(method.message),
    })),
  }),
  notice: () => notify.toast(ERROR_MESSAGE),
  unauthorized: 'refuse',
});

async function purchaseForm(amount: string): Promise<FormData> {
  const { appVersion, name } = await deviceInfo();
  const form = new FormData();
  form.append('amount', amount);
  form.append('app_id', String(AppConfig.APP_ID));
  form.append('app_name', AppConfig.APP_NAME);
  form.append('app_version', appVersion);
  form.append('device_name', name);
  form.append('location', JSON.stringify(app.get().location ?? null));
  return form;
}

/** Resolves with the URL of the page on which the card is charged. Nothing has been paid yet. */
export const buyQuerls = defineOperation({
  type: 'BUY_QUERLS',
  request: async (amount: string, token: Token) =>
    api.postForm(path`/api/wallet/querls/buy`, token, await purchaseForm(amount)),
  pick({ data: { url } }: { data: { url: string } }) {
    if (!isShownInside(url)) throw new TypeError('There is no payment page');
    return url;
  },
  notice: 'reason',
  unauthorized: 'refuse',
});
