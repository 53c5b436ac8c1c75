import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type PlatformResponse, type Token } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { readCart } from '#/features/checkout/slices/readCart';
import type { AccountResponse, VasCheckoutInfo } from '../records';

/** `readCart` throws if the cart can't be read, so that nobody pays an unknown price. */
const readQuote = ({ data }: { data: VasCheckoutInfo }): VasCheckoutInfo => ({
  ...data,
  checkout: readCart(data.checkout),
});

/** Defines a request for the price of a bill. */
export const defineQuote = <Bill extends unknown[]>(
  type: string,
  request: (...bill: Bill) => Promise<PlatformResponse>,
) =>
  defineOperation({
    type,
    request,
    pick: (body, ..._bill: Bill) => readQuote(body),
    emptyText: 'There was an error when getting payment info',
  });

/** Defines a request for the numbers that the user has paid for before, the latest first. */
export const defineHistory = (type: string, address: Path) =>
  defineOperation({
    type,
    request: (token: Token) => api.get(address, token),
    pick: (body: { data: (string | number)[] }) => wholeList(wholeList(body.data).rows.map(String)),
    emptyText: 'There was an error when getting history',
  });

/** The names of a slice's fields for one request. */
type Names = readonly [loading: string, result: string, error: string];

type Subject = 'account' | 'history' | 'payment';

/** The field names follow no common pattern, so each supplier lists its own. */
type FieldNames = Record<Subject, Names>;

interface Supplier<Account, Bill extends unknown[], Fields> {
  /** The supplier's name in action types: "ELECTRICITY" in "GET_ELECTRICITY_ACCOUNT". */
  type: string;
  account: (token: Token, number: string) => Promise<PlatformResponse>;
  readAccount: (account: Account) => Account;
  history: Path;
  payment: (...bill: Bill) => Promise<PlatformResponse>;
  fields: Fields;
}

/** Defines the requests and the slice of a supplier who knows customers by a meter or card number. */
export function defineSupplier<Account, Bill extends unknown[], const Fields extends FieldNames>({
  type,
  fields: names,
  readAccount,
  ...ask
}: Supplier<Account, Bill, Fields>) {
  const getAccount = defineOperation({
    type: `GET_${type}_ACCOUNT`,
    request: ask.account,
    pick: (body: { data?: { data?: Account | null } | null }): AccountResponse<Account> => {
      const found = body.data?.data;
      return { ...body, data: { ...body.data, data: found ? readAccount(found) : null } };
    },
  });
  const getHistory = defineHistory(`GET_${type}_HISTORY`, ask.history);
  const getPaymentInfo = defineQuote(`GET_${type}_PAYMENT`, ask.payment);

  const [isAccountLoading, account, accountError] = names.account;
  const [isHistoryLoading, history, historyError] = names.history;
  const [isPaymentLoading, payment, paymentError] = names.payment;
  const reducer = defineSlice()
    .follow(getAccount, {
      loading: isAccountLoading,
      result: account,
      error: accountError,
      startsEmpty: true,
    })
    .follow(getHistory, { loading: isHistoryLoading, rows: history, error: historyError })
    .follow(getPaymentInfo, {
      loading: isPaymentLoading,
      result: payment,
      error: paymentError,
      startsEmpty: true,
    });
  return { getAccount, getHistory, getPaymentInfo, reducer };
}
