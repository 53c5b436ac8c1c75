import { app } from '#/core/app';
import { storage } from '#/core/storage';

const payer = () => app.get().account?.id ?? null;

/**
 * Notes on the device that a payment was begun, until its outcome is known: a reload, the end of the
 * session or an empty battery may come first.
 */
export const unsettledPayment = {
  begin: () => storage.write('unsettledPayment', payer()),
  end: () => storage.write('unsettledPayment', null),
  exists: async () => (await storage.read('unsettledPayment')) === payer(),
};
