import { useForm } from '#/core/forms/useForm';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { useQuote } from '../kit/useQuote';
import { getAirtimePaymentInfo } from '../slices/airtimeAndData';
import { checkTopUp } from './topUp';

const empty = { phoneNumber: '', amount: '', provider: 0 };

/** The top-up form, and `buy`, which gets the price and opens checkout. */
export function useTopUp() {
  const { token } = useApp();
  const form = useForm(empty, { check: checkTopUp });
  const [goToCheckout, isBusy] = useQuote();

  const buy = async () => {
    if (!form.validate()) return notify.alert('Error', form.problem());
    const { phoneNumber, amount } = form.values;
    const hasOpened = await goToCheckout(getAirtimePaymentInfo(amount, token), ({ checkout, data }) => ({
      title: 'Airtime Topup',
      productType: 'airtimetopup',
      product: data,
      phoneNumber,
      cart: checkout,
    }));
    if (hasOpened) form.clear();
  };
  return { form, buy, isBusy };
}
