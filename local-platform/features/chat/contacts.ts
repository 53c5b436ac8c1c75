/*
 * Lists the people a user can reach and moves coins from the user to one of them. The contacts are
 * built anew for each request from the accounts and the sample townspeople, then filtered by name
 * and cut into pages. Giving coins checks everything first and then books the amount on both
 * sides.
 */
import { price, toCents } from '#/core/formats/money';
import type { Account } from '#/core/platform/records';
import type { DirectoryContact } from '#/features/inbox';
import type { Feature, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { paginate, refuse } from '../../responses';
import { addCoins } from '../wallet/wallet';
import { personOf } from './conversations';
import { townspeople } from './people';
import { channelOfPerson } from './starts';

/** People who can't be written to, because they have no chat channel. */
const hasNoChannel = ({ id }: DirectoryContact) => id % 11 === 0;

function contactsOf({ accounts }: PlatformState): DirectoryContact[] {
  // Accounts keep the country code and the number apart, while townspeople have one `telephone`.
  // This brings both to the same shape.
  const users = accounts.users.map(({ cellphone, cellphone_country_code, ...user }) => ({
    ...user,
    telephone: `${cellphone_country_code} ${cellphone}`,
  }));
  return [...users, ...townspeople].map(person => ({
    id: person.id,
    name: `${person.name} ${person.last_name}`,
    image_name: person.image_name,
    description: 'description' in person ? person.description : null,
    telephone: person.telephone,
    primary_chat_channel_id: hasNoChannel(person) ? null : channelOfPerson(person.id),
  }));
}

/**
 * Filters before paging, so the pages count matches only. Without a search text everybody matches.
 */
function searchIn(contacts: DirectoryContact[], request: PlatformRequest<Account>) {
  const search = request.text('search', '').toLowerCase();
  return {
    data: paginate(
      contacts.filter(({ name }) => name.toLowerCase().includes(search)),
      request,
      20,
    ),
  };
}

/** The contacts of a business, and giving coins to one of them. */
export const contacts: Feature = platform => {
  platform.get('/api/v2/concierge/contacts/:app', request => searchIn(contactsOf(platform.state), request));

  platform.post('/api/voduzuduziz/directory', request => {
    request.number('app_id');
    // Sorting in place is fine here, because `contactsOf` returns a new array each time.
    const byName = contactsOf(platform.state).sort((one, other) => one.name.localeCompare(other.name));
    return searchIn(byName, request);
  });

  platform.post('/api/wallet/querls/give', request => {
    const { state } = platform;
    const { user } = request;
    request.number('business_id');
    // May also be a sample person without an account, since `personOf` searches those lists too.
    const recipient = personOf(state, request.number('recipient_user_id'));
    // Brings the amount to cents before the checks, so they judge the same value that is booked.
    const amount = toCents(request.number('amount')) / 100;
    if (!recipient) throw refuse(404, 'There is no such user.');
    if (recipient.id === user.id) throw refuse(422, "You can't give coins to yourself.");
    if (amount <= 0) throw refuse(422, 'Please enter an amount like 50 or 12.50.');
    // A user without an entry counts as having no coins. Giving away the whole balance is allowed.
    if (amount > (state.coins.get(user.id) ?? 0)) throw refuse(422, 'You have not enough coins.');
    // Both bookings come after the last check, so a refused request changes neither balance.
    addCoins(state, user.id, -amount, `To ${recipient.name} ${recipient.last_name}`);
    addCoins(state, recipient.id, amount, `From ${user.name} ${user.last_name}`);
    return { message: `${recipient.name} has got ${price('Querl$', amount)} from you.` };
  });
};
