/*
 * Builds five sample conversations from the platform state: two between people, two with a
 * business and one group. Each is written as a list of senders and contents, partly small talk
 * dealt out in turns, and history turns that list into messages dated backwards from the present.
 * Offers, held vouchers and the first merchant are read from the state, so those have to be there
 * before sampleConversations runs. An offer or voucher that isn't found only costs its own
 * message.
 */
import type { ChatMessage, ChatVoucher } from '#/features/chat/records';
import { demoUsers } from '../../demoUsers';
import type { PlatformState } from '../../platform';
import type { Offer } from '../wallet/offers';
import { type Conversation, type Message, messageBy, type Person, personOf } from './conversations';

const MINUTE = 60_000;

const { selma, anil, johannes, frieda, marie } = demoUsers;

/**
 * The content is either the text of a message or the fields that make it a file or a voucher.
 */
type Said = [author: Person, content: string | Partial<ChatMessage>];

/** One file of each kind. */
const files: Record<'picture' | 'video' | 'voice' | 'document' | 'table', Partial<ChatMessage>> = {
  picture: { file_type: 'IMAGE', file_name: 'places-dunes', original_ext: 'jpg' },
  video: { file_type: 'VIDEO', file_name: 'clips/sunset.mp4', original_ext: 'mp4' },
  voice: { file_type: 'AUDIO', file_name: 'voices/velmofile.mp3', original_ext: 'mp3' },
  document: {
    file_type: 'PDF',
    file_name: 'papers/Directions to the farm and house rules',
    original_ext: 'pdf',
  },
  table: { file_type: 'FILE', file_name: 'papers/Who brings what.xlsx', original_ext: 'xlsx' },
};

/**
 * Line ends and bars both separate sentences, and the filter drops the empty pieces at the start
 * and end. This leaves 22 sentences, so talk starts over at its 23rd message. The two "ok" have to
 * stay neighbours, here at positions 12 and 13 counted from 0, because history gives such a pair
 * one common time.
 */
const small = `
  Are we still on for Saturday? | Yes, of course. | Shall I bring anything? | Bread and charcoal, please.
  How many are we? | Nine, with the children. | The road past the river is open again. | Good, that saves an hour.
  Who has the big cooler box? | I do. | It needs a new lid. | Tape will do. | ok | ok
  Ndapewa asks whether there is signal out there. | Only on the hill behind the house.
  The weather looks fine: https://example.com/weather?town=outjo | Cold at night, though. Bring blankets!
  When do we leave? | At six, before it gets hot. | Six?! | You can sleep in the car.
`
  .split(/[|\n]/)
  .map(line => line.trim())
  .filter(Boolean);

/** The last message is 15 minutes old, and each one before it is 47 minutes older. */
function history(id: number, said: Said[]): Message[] {
  // Read once for the whole list: with a clock reading for each message, the twins could end up a
  // moment apart.
  const now = Math.floor(Date.now() / 1000) * 1000;
  // Reversing puts the newest message at index 0, and the result stays in that order, newest
  // first. Two entries get the ages 15 and 62 minutes.
  return said.toReversed().map(([author, content], index) => {
    // Two equal messages with the same time: the application has to show both.
    const isTwin = content === 'ok' && index % 2 === 0;
    // The later "ok" takes the age of the one before it. In conversation 801, with 64 messages,
    // the last pair has the indexes 6 and 7, and both become 15 + 7 * 47 = 344 minutes old. This
    // works only while the later one has an even index, so conversations with such a pair need an
    // even number of messages: 64 in 801 and 30 in 804.
    const minutes = 15 + (isTwin ? index + 1 : index) * 47;
    return messageBy(author, { id }, content, new Date(now - minutes * MINUTE));
  });
}

/** Small talk in which these people take turns. */
const talk = (people: Person[], length: number): Said[] =>
  Array.from({ length }, (_, index) => [
    people[index % people.length] as Person,
    small[index % small.length] as string,
  ]);

/**
 * The chat has another name for the discount, so it is taken out of the offer and added again as
 * discount_percentage. The other fields are passed on unchanged.
 */
const delivered = ({ discount, ...offer }: Offer, is_gift_voucher: number): ChatVoucher => ({
  ...offer,
  discount_percentage: discount,
  is_gift_voucher,
});

/** Somebody who answers for the bakery. */
const baker: Person = { id: 298, name: 'Hilma', last_name: '', image_name: 'people-hilma' };

/** A person, a business, a group and a conversation that has ended, with messages of every kind. */
export function sampleConversations(state: PlatformState): Conversation[] {
  const { offers, heldVouchers, merchants } = state;
  // The keys of this map also say who belongs to a conversation: starts.ts looks users up in it.
  // Everybody starts with nothing unread, and a person who wasn't found is entered under id 0.
  const members = (...people: (Person | undefined)[]) =>
    new Map(people.map(person => [person?.id ?? 0, 0] as const));

  // The three searches exclude each other: an offer without a current value, one with a value, and
  // a premium one. Each takes the first match or stays undefined.
  const free = offers.find(({ value_now, is_premium }) => !value_now && !is_premium);
  const paid = offers.find(({ value_now, is_gift, is_premium }) => value_now && !is_gift && !is_premium);
  const exclusive = offers.find(({ is_premium, is_gift }) => is_premium && !is_gift);
  const held = heldVouchers.find(({ holder }) => holder === selma.id);
  const heldOffer = offers.find(({ id }) => id === held?.offer_id);
  // Missing offers are skipped here, so there are between zero and three messages.
  const vouchers: Partial<ChatMessage>[] = [free, paid, exclusive].flatMap(offer =>
    offer ? [{ type: 'GRAB_VOUCHER', grab_voucher: delivered(offer, 0) }] : [],
  );
  // The id comes after the spread, so that the message carries the id of the held voucher and not
  // that of its offer.
  if (held && heldOffer)
    vouchers.push({ type: 'VOUCHER', voucher: { ...delivered(heldOffer, 1), id: held.id } });

  // The order decides who sends the files in the group. They start at position 1: Johannes sends
  // the picture, Frieda the video, Anil the voice message, Marie the document and person 201 the
  // table. Selma steps in for anybody missing.
  const friends = [selma, johannes, frieda, anil, marie, ...[201, 202, 203].map(id => personOf(state, id))];
  // The channel of this conversation is 5000 plus the business id, the same sum as in starts.ts. A
  // business with id 12 gets 5012, and a user who writes to it lands in this conversation and not
  // in a second one.
  const bakery = merchants[0];

  // New conversations get the highest existing id plus one, so 806 follows if these five are the
  // only ones.
  return [
    {
      id: 801,
      kind: 'person',
      name: 'Johannes',
      unread: new Map([
        [selma.id, 2],
        [johannes.id, 0],
      ]),
      messages: history(801, [
        ...talk([johannes, selma], 60),
        [selma, files.picture],
        [selma, files.voice],
        [johannes, 'What a view!'],
        [johannes, 'See you on Saturday.'],
      ]),
    },
    {
      id: 802,
      kind: 'person',
      name: 'Marie',
      unread: new Map([
        [anil.id, 1],
        [marie.id, 0],
      ]),
      messages: history(802, talk([anil, marie], 4)),
    },
    {
      id: 803,
      kind: 'business',
      channel: 5000 + (bakery?.business_id ?? 0),
      name: bakery?.name ?? '',
      image_name: bakery?.image_logo_name,
      unread: members(selma),
      messages: history(803, [
        [selma, 'Hello! Do you have anything without nuts?'],
        [baker, 'Good morning Selma. Yes: the rye bread, the rolls and most of the cakes.'],
        ...vouchers.map((voucher): Said => [baker, voucher]),
      ]),
    },
    {
      id: 804,
      kind: 'group',
      name: 'Weekend at the farm',
      image_name: 'places-farm',
      unread: members(...friends),
      admins: new Set([selma.id, johannes.id]),
      milestones: [
        {
          id: 301,
          name: 'Food and drink',
          tasks: [
            { id: 311, name: 'Order the meat', isDone: false },
            { id: 312, name: 'Fill the water tanks', isDone: false },
          ],
        },
        {
          id: 302,
          name: 'Get the cars ready for a hundred and forty kilometres of gravel',
          tasks: [
            { id: 321, name: 'Two spare wheels each', isDone: true },
            {
              id: 322,
              name: 'Fetch the roof tent from Tangeni and see whether its ladder is still there',
              isDone: false,
            },
            { id: 323, name: 'Diesel', isDone: false },
          ],
        },
      ],
      messages: history(804, [
        ...talk(
          friends.filter(friend => friend !== undefined),
          24,
        ),
        ...Object.values(files).map((file, index): Said => [friends[index + 1] ?? selma, file]),
        [frieda, 'Everything is in here now.'],
      ]),
    },
    {
      id: 805,
      kind: 'business',
      name: 'Parking fines',
      isClosed: true,
      unread: members(selma, johannes),
      messages: history(805, [
        [selma, 'I have paid this one already.'],
        [baker, 'Thank you, it is cancelled. We close this conversation now.'],
      ]),
    },
  ];
}
