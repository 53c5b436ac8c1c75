/*
 * Lets premium members raise an alarm that is stored and sent to their friends as a text message,
 * and lets users find and join neighbourhood watches. Alarms and joined watches live in the
 * platform's state and start empty, while the watches on offer are a fixed list built once when
 * the module loads. The access route only reports whether an SOS is allowed; the trigger checks
 * the membership again by itself.
 */
import type { SosTriggerRequest } from '#/features/profile/records';
import type { Feature } from '../../platform';
import { paginate, refuse } from '../../responses';
import { friendsOf } from './nextOfKin';

interface Alarm extends Pick<SosTriggerRequest, 'latitude' | 'longitude' | 'accuracy'> {
  id: number;
  user_id: number;
}

declare module '../../platform' {
  interface PlatformState {
    /** Each SOS that has arrived. */
    alarms: Alarm[];
    /** Neighbourhood watches that users have joined: "101 7" is the user id and the service id. */
    watches: Set<string>;
  }
}

const places = [
  'Katutura',
  'Khomasdal',
  'Klein Windhoek',
  'Pionierspark',
  'Olympia',
  'Eros',
  'Hochland Park',
  'Kleine Kuppe',
  'Otjomuise',
  'Wanaheda',
  'Goreangab Dam and the farms along the road to Daan Viljoen',
  'Dorado Park',
  'Rocky Crest',
  'Cimbebasia',
  'Academia',
  'Auasblick',
  'Ludwigsdorf',
  'Windhoek West',
  'Avis',
  'Havana',
  'Okuryangava',
  'Hakahana',
  'Mondesa',
  'Kramersdorf',
  'Vineta',
];

/**
 * Ids start at 1. Remainders vary the rows: index 3, Pionierspark, has no image, and index 4,
 * Olympia, is inactive.
 */
const services = places.map((place, index) => ({
  id: index + 1,
  name: `${place} Neighbourhood Watch`,
  image_name: index % 4 === 3 ? '' : `places-watch-${index + 1}`,
  active: index % 5 === 4 ? 0 : 1,
}));

const forMembers = 'The SOS is part of the premium membership. Become a member, and help is one button away.';

export const sos: Feature = platform => {
  platform.seed('alarms', () => []);
  platform.seed('watches', () => new Set());

  platform.get('/api/app/sos/user/access', ({ user }) =>
    user.premium_member
      ? { data: true, message: 'You can send an SOS.' }
      : { data: false, message: forMembers },
  );

  platform.post('/api/app/sos/trigger', request => {
    const { user, body } = request;
    if (!user.premium_member) throw refuse(403, forMembers);
    // Latitude alone decides whether there is a position. A latitude of 0 counts as known, which a
    // plain truth test would get wrong.
    const isKnown = body.latitude !== null && body.latitude !== undefined;
    // The id is the length plus one, so ids stay unique only as long as alarms are appended and
    // not removed.
    const alarm: Alarm = {
      id: platform.state.alarms.length + 1,
      user_id: user.id,
      latitude: isKnown ? request.number('latitude') : null,
      longitude: isKnown ? request.number('longitude') : null,
      accuracy: isKnown ? request.number('accuracy') : 0,
    };
    // Stored before the messages go out, so the alarm is on record even if sending one of them
    // throws.
    platform.state.alarms.push(alarm);
    const where = isKnown
      ? `at ${alarm.latitude}, ${alarm.longitude}, within ${alarm.accuracy} m`
      : 'at a place that is not known';
    for (const { contact_number } of friendsOf(platform, user))
      platform.sendMessage(contact_number, `SOS! ${user.name} ${user.last_name} needs help, ${where}.`);
    return { message: 'Your SOS has arrived. Help is on its way.', obj: { id: alarm.id } };
  });

  platform.get('/api/app/sos/services', request => {
    const search = request.text('search', '').toLowerCase();
    const found = services.filter(({ name }) => name.toLowerCase().includes(search));
    const page = paginate(found, request);
    const isConnected = (id: number) => platform.state.watches.has(`${request.user.id} ${id}`);
    // The subscription is added after paging, so it is looked up just for the rows that are sent.
    return {
      data: { ...page, data: page.data.map(row => ({ ...row, subscribed: isConnected(row.id) ? 1 : 0 })) },
    };
  });

  platform.post('/api/app/sos/service/:id/toggle', request => {
    const { watches } = platform.state;
    const service = services.find(({ id }) => id === request.number('id'));
    if (!service) throw refuse(404, 'There is no such service.');
    const connection = `${request.user.id} ${service.id}`;
    // Set.delete tells whether the entry was there: a joined watch is left by this one call, and
    // otherwise the entry is added.
    if (!watches.delete(connection)) watches.add(connection);
    return { message: 'Your connection is changed.' };
  });
};
