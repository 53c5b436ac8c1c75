import { amountText } from '#/core/formats/money';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { ElectricityAccount } from '../records';
import { defineSupplier } from './supplier';

/** Electricity and water meters use the same endpoints. */
export const meters = {
  account: (token: Token, meter: string) => api.get(path`/api/wallet/vas/elec/${meter}`, token),
  readAccount: (account: ElectricityAccount) => {
    if (!account.meter) throw new TypeError('The account has no meter');
    return { ...account, meter: String(account.meter) };
  },
  history: path`/api/wallet/vas/history/elec`,
  payment: (amount: string, meter: string, token: Token) =>
    api.get(path`/api/wallet/vas/elec/cart/${amountText(amount)}/${meter}`, token),
};

export const {
  getAccount: getElectricityAccount,
  getHistory: getElectricityHistory,
  getPaymentInfo: getElectricityPaymentInfo,
  reducer: ElectricityReducer,
} = defineSupplier({
  type: 'ELECTRICITY',
  ...meters,
  fields: {
    account: ['isElectricityAccountLoading', 'electricityAccountList', 'getElectricityAccountError'],
    history: ['isGetElectricityHistoryLoading', 'electricityHistory', 'getElectricityHistoryError'],
    payment: ['isGetElectricityPaymentInfoLoading', 'electricityPaymentInfo', 'electricityPaymentInfoError'],
  },
});
