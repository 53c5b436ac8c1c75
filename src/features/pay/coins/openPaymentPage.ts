import { router } from '#/core/navigation/router';

export const openPaymentPage = (url: string): void =>
  router.open('web', { url, title: 'Buy Querls', isFrom: 'buyQuerls' });
