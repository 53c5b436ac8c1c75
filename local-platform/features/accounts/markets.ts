import type { AppCountry } from '#/core/platform/records';
import { mauritius, namibia } from '../../demoUsers';
import type { Feature } from '../../platform';
import { address, refuse } from '../../responses';

/** A country that is listed but can't be chosen yet. */
const southAfrica: AppCountry = {
  id: 3,
  name: 'South Africa',
  image_name: address('/cdn/image/upload/v1/flag-za'),
  selectable: 0,
  currency_symbol: 'R',
};

const countries = [namibia, mauritius, southAfrica];

/** The countries in which the application is available. A user's `app_country` decides what is shown. */
export const markets: Feature = platform => {
  platform.get('/api/app/countries', () => ({
    data: countries.map(({ currency_symbol, ...market }) => market),
  }));

  platform.post('/api/app/:app/navigation/user/country/:id', request => {
    const market = countries.find(({ id }) => id === request.number('id'));
    if (!market?.selectable) throw refuse(422, 'This country is not available.');
    request.user.app_country = market;
    return { message: `Welcome to ${market.name}` };
  });
};
