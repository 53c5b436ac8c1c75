/*
 * Serves news from businesses, which can be searched and paged, and a count of unread ones for
 * each user. The news are the same for everybody and are generated once from the seeded merchants.
 * The count is kept apart from them, so reading changes a number and leaves the notifications as
 * they are.
 */
import type { UserNotification } from '#/features/inbox/records';
import { demoUsers } from '../../demoUsers';
import type { Feature } from '../../platform';
import { address, paginate } from '../../responses';
import { wallClock } from '../../wallClock';
import { seedMerchants } from '../pay/merchants';

/**
 * Adds two fields to the state's type from here, so that the platform itself needn't know this
 * feature. Both are filled by the calls to `seed` below.
 */
declare module '../../platform' {
  interface PlatformState {
    /** Messages from businesses to all users, newest first. */
    notifications: UserNotification[];
    /** The number of unread notifications, by user id. */
    unreadNotifications: Map<number, number>;
  }
}

const COUNT = 30;
const HOUR = 3_600_000;

const news: [subject: string, message: string][] = [
  ['Fresh bread from six', 'We open earlier from Monday on. The first twenty customers get a coffee.'],
  ['Your parcel is here', 'Bring the number of your order and a document with a photo.'],
  ['20 % off this weekend', 'On everything with a yellow label, as long as there is some.'],
  [
    'We have moved',
    'You find us two doors further, between the pharmacy and the post office. Parking is behind the house, and the entrance for wheelchairs is at the side.',
  ],
  ['Thank you!', ''],
  ['Water off on Thursday', 'From 9 to 12 in the whole street.'],
];

/**
 * Gives null for an empty name too, not only for a missing one.
 */
const picture = (name?: string | null) => (name ? address(`/cdn/image/upload/v1/${name}`) : null);

function seedNotifications(): UserNotification[] {
  return seedMerchants()
    .slice(0, COUNT)
    .map(({ business_id, name, image_logo_name }, index) => {
      // Merchants outnumber the texts, so these repeat: the seventh notification has the text of
      // the first. The remainder is always a valid index, which the type checker can't tell, hence
      // the cast.
      const [subject, message] = news[index % news.length] as [string, string];
      // A higher index means an older notification, which gives the order the state promises: the
      // first is 1 hour old, the second 32, the third 63. Every third one has a picture and every
      // fourth has no chat, so the mixture covers each case.
      return {
        id: 601 + index,
        subject,
        message,
        image: index % 3 === 2 ? picture(`food-${index}`) : null,
        created_at: wallClock(new Date(Date.now() - index * 31 * HOUR - HOUR)),
        has_chat: index % 4 !== 3,
        business: { id: business_id, name, image: picture(image_logo_name), image_logo_name },
      };
    });
}

/** News from businesses. */
export const notifications: Feature = platform => {
  platform.seed('notifications', seedNotifications);
  // Selma starts with one unread notification. Users without an entry count as 0.
  platform.seed('unreadNotifications', () => new Map([[demoUsers.selma.id, 1]]));

  platform.get('/api/user/notifications', request => {
    request.number('app_id');
    const search = request.text('search', '').toLowerCase();
    // Without a search the text is '', which every string contains, so everything is found. The
    // filter runs before the paging, so pages are made from the matches.
    const found = platform.state.notifications.filter(({ subject, message, business }) =>
      [subject, message, business?.name].some(text => text?.toLowerCase().includes(search)),
    );
    return { data: paginate(found, request) };
  });

  platform.get('/api/user/notifications/unread', request => ({
    data: platform.state.unreadNotifications.get(request.user.id) ?? 0,
  }));

  platform.post('/api/user/notifications/read', request => {
    // Clears the whole count at once. Single notifications can't be marked.
    platform.state.unreadNotifications.set(request.user.id, 0);
    return { message: 'All notifications are read.' };
  });
};
