/*
 * Registers one route that finds a business's colours by the id in the path; 1716 is the only id
 * listed, and for others it throws a 404 refusal.
 */
import type { BusinessTheme } from '#/core/records';
import { refuse } from '../answers';
import type { Feature } from '../platform';

/** The application itself puts the "#" before the first two. */
const themes: BusinessTheme[] = [
  {
    id: 1716,
    color_main_hex: '11448d',
    color_secondary_hex: 'ea0b54',
    color_grey_hex: '#27303A',
  },
];

export const home: Feature = platform => {
  platform.get('/api/workvelmo/getbusiness/:id', request => {
    const theme = themes.find(({ id }) => id === request.number('id'));
    if (!theme) throw refuse(404, 'There is no such business.');
    return { data: theme };
  });
};
