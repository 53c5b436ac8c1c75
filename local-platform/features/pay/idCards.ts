import type { UserIdentifier } from '#/features/pay/records';
import { demoUsers } from '../../demoUsers';
import type { Feature } from '../../platform';
import { address, paginate, refuse } from '../../responses';
import { wallClock } from '../../wallClock';

interface IdCard extends UserIdentifier {
  /** Id of the user who has linked the card. */
  user_id: number | null;
}

declare module '../../platform' {
  interface PlatformState {
    idCards: IdCard[];
  }
}

const { selma, johannes } = demoUsers;

const seeds: [user: number | null, name: string, code: string, type: string][] = [
  [selma.id, 'University of the Highlands', 'ST-201904711', 'Student'],
  [selma.id, 'Windhoek City Library', 'LIB-88123', 'Library'],
  [selma.id, 'Kalahari Fitness', 'GYM-5521', 'Gym'],
  [selma.id, 'Bakery am Markt', 'BREAD-0042', 'Loyalty'],
  [selma.id, 'Swimming Club of Olympia and the Southern Suburbs of Windhoek', 'SC-771', 'Club'],
  [selma.id, 'Harbour Promenade', 'PARK-3004', 'Parking'],
  [selma.id, 'Museum of the Desert', 'MUS-1994', 'Museum'],
  [selma.id, 'Blood Donors', 'O-POS-81234', 'Donor'],
  [selma.id, 'Choir at the Station', 'ALTO-17', 'Club'],
  [selma.id, 'Katutura Community Garden', 'PLOT-12', 'Club'],
  [selma.id, 'Language School', 'FR-B1-2207', 'Student'],
  [johannes.id, 'Chess in the Park', 'CHESS-64', 'Club'],
  [null, 'Bus pass', 'BUS-2026-118', 'Travel'],
  [null, 'Film club', 'FILM-35MM', 'Club'],
  [null, 'Reading room', 'Books & maps 12', 'Library'],
];

const DAY = 86_400_000;

export const idCards: Feature = platform => {
  platform.seed('idCards', () =>
    seeds.map(([user_id, name, code, type], index) => ({
      id: 301 + index,
      user_id,
      name,
      code,
      type,
      image: address(`/cdn/image/upload/v1/cards-${type.toLowerCase()}-${index}`),
      date: wallClock(Date.now() - (20 + index * 37) * DAY).slice(0, 10),
    })),
  );

  platform.get('/api/user/identifiers', request => {
    const own = platform.state.idCards.filter(({ user_id }) => user_id === request.user.id);
    return {
      data: paginate(
        own.map(({ user_id, ...card }) => card),
        request,
      ),
    };
  });

  platform.post('/api/user/identifiers/link', request => {
    const card = platform.state.idCards.find(({ code }) => code === request.query.code);
    if (!card) throw refuse(404, 'This code belongs to no card that we know.');
    if (card.user_id === request.user.id) throw refuse(422, 'You have linked this card already.');
    if (card.user_id) throw refuse(422, 'Somebody else has linked this card.');
    card.user_id = request.user.id;
    return { message: `${card.name} is linked.` };
  });

  platform.post('/api/user/identifier/:id/delete', request => {
    const card = platform.state.idCards.find(
      ({ id, user_id }) => id === request.number('id') && user_id === request.user.id,
    );
    if (!card) throw refuse(404, 'You have no such card.');
    card.user_id = null;
    return { message: `${card.name} is removed.` };
  });
};
