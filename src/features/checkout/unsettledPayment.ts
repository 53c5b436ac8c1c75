import { app } from '#/core/app';
import { notify } from '#/core/notify';
import { storage } from '#/core/storage';

export const LOOK_FIRST = 'Please look at your history before you pay again.';

const payer = () => app.get().account?.id ?? null;

/**
 * Notes on the device that a payment was begun, until its outcome is known: a reload, the end of the
 * session or an empty battery may come first.
 */
export const unsettledPayment = {
  begin: () => storage.write('unsettledPayment', payer()),
  end: () => storage.write('unsettledPayment', null),

  /** False when the user wants to look first what has become of the earlier one. */
  async allowsAnother(): Promise<boolean> {
    const isOpen = (await storage.read('unsettledPayment')) === payer();
    const question = `Your last payment may have gone through. ${LOOK_FIRST}`;
    return !isOpen || notify.confirm('Pay again?', question, 'Pay again');
  },
};
