import type { Locator } from '@playwright/test';
import { newCard, picture } from '../journeys/journey';
import { sceneSamples } from '../journeys/sceneSamples';
import { demoPassword, demoPin, demoUsers } from '../local-platform/demoUsers';
import { samplePurchase } from '../local-platform/features/checkout/samplePurchases';
import { surveys } from '../local-platform/features/feed/surveys';
import { groups } from '../local-platform/features/home/homeContent';
import type { Listing } from '../local-platform/features/marketplace/listings';
import { cartOf, readItem } from '../local-platform/features/shop/carts';
import { productsOf } from '../local-platform/features/shop/catalogue';
import { address } from '../local-platform/responses';
import type { SceneKey } from '../src/core/navigation/scenes';
import type { Role } from '../src/features/carevia/records';
import type { CartItemRequest } from '../src/features/shop/records';
import type { FaultName } from './faults';
import type { Name, Visitor } from './visitor';

type Step = (visitor: Visitor) => Promise<unknown>;

/** Something that users do in a scene. Its last tap sends a request. */
export interface Act {
  /** The steps before the last tap. */
  prepare?: Step;
  /** The button that sends the request. Where one tap isn't enough, `act` does it. */
  press?: Name | ((visitor: Visitor) => Locator);
  act?: Step;
  /** Fills in again what the application has emptied on purpose, before a second try. */
  refill?: Step;
  /** The button that leaves the scene while it waits for the response. Default: the phone's back button. */
  leave?: Name;
  /** The scene can't be left before the response arrives, on purpose. */
  blocksLeaving?: true;
  /** The act repeats a request that the scene also sends when it opens. */
  reloads?: true;
  /** Faults that aren't tried with this act, because their outcome is intended. */
  accepts?: FaultName[];
  /** Changes the platform's state before the application starts. */
  before?: (visitor: Visitor) => unknown;
}

/** Scenes for users who aren't signed in. */
export const signedOutScenes: SceneKey[] = ['InitialScreen', 'login', 'signup', 'ForgotPassword'];

const page = (visitor: Visitor) => ({
  title: 'Terms',
  url: new URL('/services/terms-conditions', visitor.page.url()).href,
});

/** Parameters of scenes for which `sceneSamples` isn't enough. */
export const params: { [Key in SceneKey]?: (visitor: Visitor) => object } = {
  web: page,
  CMSPages: page,
  // A group has everything that can be done in a conversation.
  chat: () => ({ channelInboxId: 804, userId: demoUsers.selma.id }),
  TakeSurvey: () => ({ data: surveys.at(-1) }),
  SubscriptionDetails: () => ({ data: { id: 1 } }),
  checkout: ({ platform }) => samplePurchase(platform.state, demoUsers.selma, 'parking'),
};

/** Requests in the background. They may fail without a message. */
export const backgroundRequests =
  /GET \/api\/user$|unreadchats|notifications\/unread|adddevice|user\/logout|geo\/json|tiered\/primary/;

/** If these responses have no data, an empty scene is right, for example a wallet without cards. */
export const mayBeEmpty =
  /getadditionaldetail|grabvoucher\/categories|business\/single|payment\/methods|buy-methods|workvelmo\/win|link-pages|\/api\/loyalty\/|tiered\/\d+(\/transactions)?$|user\/identifiers$|next_appointments|getallchat/;

/** POST requests that only read. */
export const readingPosts = /user-voucher\/get|marketplacefeed\/search/;

/** GET requests that change something. */
export const writingGets = /grabvoucher\/grab|subscription\/(redeem|v2\/pay)|subscriptions?\/\d+\/cancel/;

/** Messages about the progress, not about the outcome. */
export const progressMessages = /^(Keep holding|Let go|Sending)/;

const steps =
  (...all: Step[]): Step =>
  async visitor => {
    for (const step of all) await step(visitor);
  };
const click =
  (...names: Name[]): Step =>
  async visitor => {
    for (const name of names) {
      await visitor.button(name).click();
      await visitor.waitUntilQuiet();
    }
  };
const tab =
  (name: string): Step =>
  async visitor => {
    await visitor.tab(name).click();
    await visitor.waitUntilQuiet();
  };
/** Fills in fields, which are found by their label or placeholder. */
const fill =
  (texts: Record<string, string>): Step =>
  async visitor => {
    for (const [name, text] of Object.entries(texts))
      await visitor.field(name).or(visitor.hint(name)).last().fill(text);
  };

// Questions appear one by one, each with an animation.
const rise: Step = visitor => visitor.pass(3200);
const next = steps(rise, click('NEXT'));
const answer = (texts: Record<string, string>) => steps(rise, fill(texts), next);
const typeCode: Step = async visitor => {
  await rise(visitor);
  await visitor.field('Digit 1').fill(visitor.code());
};

const number = { 'E.g. 81 234 5678': '817654321' };
const toNumber = steps(rise, fill({ Name: 'Ndapewa', Surname: 'Amutenya' }), next, rise, fill(number));
const toCode = steps(toNumber, next, visitor => visitor.closeNotices(), typeCode);
const toPassword = steps(
  toCode,
  next,
  visitor => visitor.closeNotices(),
  answer({ Email: 'ndapewa@example.com' }),
  rise,
  fill({ Password: 'Better1234' }),
);
const toAddress = steps(
  rise,
  visitor => visitor.radio('Sign in with email').click(),
  fill({ Email: demoUsers.selma.email }),
);

const toMerchants = steps(tab('Pay'), click('MERCHANTS'));
/** Opens the options of a merchant in the list. */
const merchant = (name: string): Step =>
  steps(toMerchants, async visitor => {
    await visitor.top.getByRole('listitem', { name }).getByRole('button').click();
    await visitor.waitUntilQuiet();
  });
const scrollOn: Step = async visitor => {
  for (let turn = 0; turn < 8; turn += 1) {
    const last = visitor.top.getByRole('listitem').last();
    await last.scrollIntoViewIfNeeded().catch(() => {});
    await visitor.pass(150);
  }
};

/** Opens the telehealth service, which signs users in at this moment, in one of two roles. */
const telehealth =
  (user_type: Role): Step =>
  async visitor => {
    await visitor.open('careviaHome', { user_type });
    await visitor.waitUntilQuiet();
  };
const visit = (role: Role) => steps(telehealth(role), click(/^Ongoing/));
/** Lets the running appointment start on the hour, so that its time is the same in each try. */
const steady = ({ platform }: Visitor) => {
  const [running] = platform.state.carevia.bookings;
  if (running) running.appointment_time = running.appointment_time.replace(/\d\d$/, '00');
};
/** Makes the user the consultant who has appointments. */
const becomeConsultant = ({ platform }: Visitor) => {
  const [consultant] = platform.state.carevia.consultants;
  if (consultant) consultant.user.account = demoUsers.selma.id;
};
/** Gives the running appointment everything that can be changed: notes, a prescription and a photo. */
const fillVisit = (visitor: Visitor) => {
  steady(visitor);
  const [running] = visitor.platform.state.carevia.bookings;
  if (!running) return;
  const line = { medication: 'Paracetamol', dosage: '500 mg', quantity: '10', startDate: '', endDate: '' };
  running.consultation_notes = 'Rest';
  running.prescription = JSON.stringify([line]);
  running.images.patient = [address('/cdn/image/upload/v1/people-selma')];
};
const fillAsConsultant = (visitor: Visitor) => {
  fillVisit(visitor);
  becomeConsultant(visitor);
};
/** Adds the consultant's request to move next week's appointment. */
const askToMove = ({ platform }: Visitor) => {
  const move = { status: 'pending', requested_date: '2030-01-07', requested_time: '08:00' } as const;
  platform.state.carevia.moves = [{ id: 1, booking: 5103, reason: 'I am travelling', ...move }];
};
const chooseSlot: Step = async visitor => {
  // Choose this day in the next week, so that none of its slots is over.
  await visitor.top
    .getByRole('button', { name: /^Monday, / })
    .nth(1)
    .click();
  await visitor.waitUntilQuiet();
  await visitor.button('08:00').click();
};
const pickDay =
  (label: RegExp): Step =>
  async visitor => {
    await visitor.button(label).click();
    await visitor.page.locator('input[type=date]').fill('2030-01-07');
    await visitor.top.getByRole('dialog').last().getByRole('button', { name: 'Confirm' }).click();
    await visitor.waitUntilQuiet();
  };
/** For acts whose outcome is shown even after the user has left the scene. */
const toldAnywhere: FaultName[] = ['late, and the user has left'];
/** The button that confirms the question "Are you sure?". */
const sure = ({ page }: Visitor) => page.getByRole('alertdialog').getByRole('button', { name: 'OK' });

const typePin = click(...demoPin);
const payAgain: Step = async visitor => {
  if (!(await visitor.button('1').isVisible())) await click(/^PAY /)(visitor);
  await visitor.closeNotices();
  await typePin(visitor);
};
/** Confirms the question that appears if an earlier try may have paid already. */
const payAnyway: Step = async visitor => {
  await visitor.pass(1300);
  const again = visitor.page.getByRole('button', { name: 'Pay again' });
  if (await again.isVisible()) await again.click();
};
const pay: Step = async visitor => {
  await visitor.button('PAY').click();
  await payAnyway(visitor);
};
const payWith = (method: Name): Act => ({
  prepare: steps(click('NO CARD SELECTED, TAP TO ADD', method, /^PAY /), typePin),
  press: 'PAY',
  act: pay,
  refill: payAgain,
  blocksLeaving: true,
});

const choosePicture =
  (button: string): Step =>
  async visitor => {
    const chooser = visitor.page.waitForEvent('filechooser');
    await visitor.button(button).click();
    await (await chooser).setFiles(picture);
    await visitor.waitUntilQuiet();
  };
const chooseFace = choosePicture('Choose a profile picture');
const attach = steps(click('Attach'), choosePicture('Documents'));
/** Opens the list of a field and chooses one of its rows. */
const pick = (field: Name, row: string) =>
  steps(click(field), async visitor => {
    const list = visitor.top.getByRole('dialog').last();
    await list.getByText(row, { exact: true }).first().click();
    const next = list.getByRole('button', { name: 'NEXT' });
    if (await next.isVisible()) await next.click();
    await visitor.waitUntilQuiet();
  });
const pickBirthday: Step = async visitor => {
  await visitor.button(/^DATE OF BIRTH/).click();
  await visitor.page.locator('input[type=date]').fill('1994-03-17');
  await visitor.top.getByRole('dialog').last().getByRole('button').last().click();
};

const toTicket = steps(
  click('Select numbers for game 1'),
  async ({ top }) => {
    for (const name of ['3', '14', '27', '30', '45', 'Power ball 9'])
      await top.getByRole('checkbox', { name, exact: true }).click();
  },
  click('Back'),
);

/** Puts a product into the cart of the shop that `sceneSamples` opens. */
const inCart =
  (name: string, order: Partial<CartItemRequest>) =>
  ({ platform: { state } }: Visitor) => {
    const shop = state.shops.find(known => known.name.startsWith('Kudu Grill'));
    const product = shop && productsOf(shop).find(known => known.name === name);
    if (!shop || !product) throw new Error(`There is no ${name}`);
    const item = readItem(shop, { ...order, product_id: product.id }, name);
    cartOf(state, demoUsers.selma, shop).items.push(item);
  };
const withCart = inCart('Cola', { quantity: 2 });
const withBurger = inCart('Cheese burger', {
  quantity: 1,
  variants: [{ id: 1, selected_option_id: 12 }],
});
const withAddress = (visitor: Visitor) => {
  withCart(visitor);
  const { id: user_id } = demoUsers.selma;
  const lines = { nickname: 'Home', line_1: '12 Acacia Street', line_2: 'Eros', line_3: 'Windhoek' };
  const place = { latitude: -22.55, longitude: 17.06, location_id: 50102 };
  visitor.platform.state.deliveryAddresses.push({ id: 2, user_id, ...lines, ...place });
};
const chooseDelivery = steps(
  click('CONTINUE'),
  visitor => visitor.radio('Delivery').click(),
  click(/DELIVERY AREA/, /^Eros/),
);
const typeNewAddress = steps(
  chooseDelivery,
  fill({ 'Apt, Unit, House #, Street name': '12 Acacia Street', Suburb: 'Eros', Town: 'Windhoek' }),
  click('CHOOSE ON MAP', 'USE THIS LOCATION'),
);
const holdPanicButton: Step = async visitor => {
  await visitor.button(/^SOS/).focus();
  await visitor.page.keyboard.down('Space');
  await visitor.pass(5000);
  await visitor.page.keyboard.up('Space');
};
const friend = { NAME: 'Hilma', RELATION: 'Aunt', 'Phone number': '0817654321' };

const meter = { 'Enter your meter number': '20330022' };
const total = { 'Enter a custom total': '50' };
const customer = { 'Enter Smartcard/Account number': '4021557' };

/** A voucher that Selma holds and can redeem at the bakery. */
const CAKE = 'A cake with a name on it';

const wish = { 'NAME YOUR REQUEST': 'Forty rolls', 'ADD A MESSAGE': 'For Friday' };

/** Searches for both places, because the device has no position. */
const toCab: Step = async visitor => {
  if (await visitor.button('REQUEST CAB').isVisible()) return;
  for (const place of ['Stadium, Windhoek', 'Airport, Windhoek']) {
    await visitor.top.getByPlaceholder(/^Where/).fill(place);
    await visitor.waitUntilQuiet();
    await visitor.button(new RegExp(`^${place}`)).click();
    await visitor.waitUntilQuiet();
  }
};

const deletion = {
  'Help us get better. Please let us know why you are deleting your account.': 'Moving',
  'Enter your password to delete': demoPassword,
};

const toTasks = steps(tab('Milestones'), click(/^Food and drink/));

/** Makes a listing the user's own, and changes it where needed. */
const ownListing =
  (change: Partial<Listing> = {}) =>
  ({ platform }: Visitor) => {
    const listing = platform.state.listings.find(({ name }) => name === 'Station wagon');
    if (listing) Object.assign(listing, { poster: demoUsers.selma, ...change });
  };
const toMarketplace =
  (selectedMarketplaceType: number): Step =>
  async visitor => {
    await visitor.open('marketPlace', { selectedMarketplaceType });
    await visitor.waitUntilQuiet();
  };
/** Fills in the form for a new listing of this marketplace type. */
const offer = (kind: number, choices: Name[], texts: Record<string, string>): Act => ({
  prepare: steps(
    toMarketplace(kind),
    click('Create a listing', ...choices, /^ADD TOWN/, 'Outjo'),
    fill({ ...texts, 'GIVE A SHORT DESCRIPTION': 'Blue', 'WHAT IS YOUR PRICE?': '90000' }),
  ),
  press: /LIST MY AD|Submit FREE/,
  refill: click('Create a listing'),
  // The result is shown wherever the user is by then.
  accepts: toldAnywhere,
});

/** Uses the first business, because a long list doesn't always draw the same last row. */
const toFirstBusiness: Step = async visitor => {
  await visitor.top.getByRole('button', { name: 'Chat' }).first().click();
  await visitor.waitUntilQuiet();
};

const toFeed = tab('Feed');
/** Presses a button of a post in the feed. */
const onPost =
  (name: Name): Step =>
  async visitor => {
    await visitor.top.getByRole('article').nth(1).getByRole('button', { name }).click();
    await visitor.waitUntilQuiet();
  };
const toComments = steps(toFeed, onPost(/^Comment/));

/** Opens a scene of the telehealth service after the sign-in there. */
const openAs = (role: Role, scene: SceneKey) =>
  steps(telehealth(role), async visitor => {
    await visitor.open(scene, sceneSamples[scene]);
    await visitor.waitUntilQuiet();
  });
const asConsultant = (scene: SceneKey): Pick<Act, 'before' | 'prepare'> => ({
  before: becomeConsultant,
  prepare: openAs('doctor', scene),
});

/** Every request that a button sends, below its scene. Opening a scene needs no entry. */
export const acts: { [Key in SceneKey]?: Record<string, Act> } = {
  login: {
    'sign in': {
      prepare: steps(
        visitor => visitor.radio('Sign in with email').click(),
        fill({ 'Your email': demoUsers.selma.email, 'Your password': demoPassword }),
      ),
      press: 'SIGN IN',
      refill: fill({ 'Your password': demoPassword }),
    },
  },
  ForgotPassword: {
    'ask for a code': { prepare: steps(toAddress, rise), press: 'NEXT' },
    'change the password': {
      prepare: steps(toAddress, next, typeCode, next, rise, fill({ Password: 'Better1234' }), rise),
      press: 'NEXT',
    },
  },
  signup: {
    'ask for a code': { prepare: steps(toNumber, rise), press: 'NEXT', leave: 'Back' },
    'check the code': { prepare: steps(toCode, rise), press: 'NEXT', leave: 'Back' },
    register: { prepare: steps(toPassword, rise), press: 'NEXT', leave: 'Back' },
    'redeem a referral code': {
      prepare: steps(toPassword, next, rise, fill({ 'Referral code': 'FRIEND24' })),
      press: 'VERIFY',
      accepts: toldAnywhere,
    },
  },
  CompleteProfile: {
    'choose a picture': { act: chooseFace },
    'choose a country': { act: pick(/^COUNTRY/, 'Namibia') },
    complete: {
      prepare: steps(
        chooseFace,
        pickBirthday,
        pick(/^COUNTRY/, 'Namibia'),
        pick(/^TOWN/, 'Windhoek'),
        pick(/^MEDICAL AID PROVIDER/, 'Nammed'),
        fill({ 'Main member name': 'Selma Nangolo', 'Medical aid number': '4711' }),
      ),
      press: 'COMPLETE REGISTRATION',
    },
  },
  chooseCountry: {
    switch: { prepare: visitor => visitor.radio('Mauritius').click(), press: 'SWITCH' },
  },
  DeleteAccount: {
    delete: {
      prepare: fill(deletion),
      press: 'DELETE MY ACCOUNT',
      refill: fill(deletion),
      accepts: ['late, and the user has left'],
    },
  },

  main: {
    'open the badge menu': { press: 'My badge' },
    'redeem a code': {
      prepare: steps(click('My badge', 'Redeem'), fill({ Code: 'WELCOME' })),
      press: 'REDEEM',
    },
    'sign out': { prepare: click('My badge', 'Settings', 'Signout'), press: 'SIGN ME OUT' },
    'ask the assistant': {
      prepare: steps(click('Ask me'), visitor =>
        visitor.top.getByRole('textbox').last().fill('Where is bread?'),
      ),
      press: 'Send',
    },
    'send the assistant a file': { prepare: click('Ask me'), act: attach },
    'ask a business': {
      before: ({ platform }) => {
        const group = groups.find(({ name }) => name === 'Kalahari Tours');
        if (group) platform.state.homeScreens.chosen.set(demoUsers.selma.id, group);
      },
      press: 'Ask Kalahari Tours',
    },
    'open Feed': { press: visitor => visitor.tab('Feed') },
    'open Inbox': { press: visitor => visitor.tab(/^Inbox/) },
    'open Wallet': { press: visitor => visitor.tab('Wallet') },
    'come back to Home': { prepare: tab('Feed'), press: visitor => visitor.tab('Home'), reloads: true },

    'list merchants': { prepare: tab('Pay'), press: 'MERCHANTS' },
    'scroll through the merchants': { prepare: toMerchants, act: scrollOn },
    'search merchants': { prepare: steps(toMerchants, click('Search')), act: fill({ Search: 'tours' }) },
    "choose a merchant's home screen": {
      prepare: merchant('Kalahari Tours'),
      press: 'Switch',
      accepts: ['null data'],
    },
    'get the price of a payment': {
      prepare: steps(merchant('Kalahari Tours'), click('Pay'), fill({ 'ENTER PAYMENT AMOUNT': '50' })),
      press: 'CONTINUE TO CHECKOUT',
    },
    'scan a code': {
      prepare: steps(tab('Pay'), fill({ Code: 'merchant-2101' })),
      press: 'OK',
      refill: async visitor => {
        if (await visitor.button('Yes').isVisible()) await visitor.button('Yes').click();
        await visitor.field('Code').fill('merchant-2101');
      },
    },
    'list vouchers at a merchant': { prepare: merchant('Bakery am Markt'), press: 'Redeem' },
    'redeem a voucher at a merchant': {
      prepare: steps(merchant('Bakery am Markt'), click('Redeem', CAKE)),
      press: 'REDEEM',
      refill: click(CAKE),
    },
    'list car parks': { press: 'Parking' },
    'look up a parking ticket': {
      prepare: steps(click('Parking', 'Harbour Promenade'), fill({ 'Ticket number': '300472' })),
      press: 'NEXT',
    },
    'remove a card': {
      prepare: steps(tab('Wallet'), click(/^Card .*1234$/, 'DELETE CARD')),
      press: visitor => visitor.page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }),
      refill: async visitor => {
        const isShown = await visitor.button('DELETE CARD').isVisible();
        await click(...(isShown ? [] : [/^Card .*1234$/]), 'DELETE CARD')(visitor);
      },
    },
    'redeem a code in the wallet': {
      prepare: steps(tab('Wallet'), click('Cards and coins', 'REDEEM'), fill({ Code: 'WELCOME' })),
      press: 'REDEEM',
    },

    'choose a category of posts': { prepare: toFeed, press: visitor => visitor.tab('Events') },
    'search posts': { prepare: steps(toFeed, click('Search')), act: fill({ 'Search...': 'bongo' }) },
    'give a post a coin': { prepare: toFeed, act: onPost('Give a Querl') },
    'see who gave coins': { prepare: toFeed, act: onPost(/Querls$/) },
    'see comments': { prepare: toFeed, act: onPost(/^Comment/) },
    'write a comment': {
      prepare: steps(toComments, fill({ 'Write a comment...': 'Rye, please!' })),
      press: 'Send',
    },
    'reply to a comment': {
      prepare: steps(toComments, click(/^Reply to/), fill({ 'Write a comment...': 'So do I.' })),
      press: 'Send',
    },
    'write to the author of a post': {
      prepare: steps(toFeed, click(/^Chat with/), visitor =>
        visitor.top.getByRole('textbox').last().fill('Are you open?'),
      ),
      press: 'Send',
    },
    'report a post': { prepare: steps(toFeed, onPost(/^More about/)), press: 'Report feed' },
    'write a post': {
      prepare: steps(
        toFeed,
        click('Create a post'),
        fill({ 'TYPE YOUR MESSAGE': 'Hello' }),
        visitor => visitor.top.getByRole('checkbox', { name: 'Food' }).click(),
        choosePicture('Add photos'),
      ),
      press: 'POST',
      refill: click('Create a post'),
    },
  },
  TakeSurvey: {
    answer: { prepare: fill({ 'Keep it short and simple': 'Shade' }), press: 'SUBMIT' },
  },
  subscriptions: {
    'join one': { prepare: click('Bread on Saturdays from Coffee at the Station'), press: 'JOIN' },
    'see own subscriptions': { press: visitor => visitor.tab('My Subscriptions') },
    search: { prepare: click('Search'), act: fill({ 'Search...': 'gym' }) },
    'cancel one': {
      prepare: steps(tab('My Subscriptions'), click('Gym at any hour', 'CANCEL SUBSCRIPTION')),
      press: 'CONTINUE',
      // After a lost response the list shows the real state, so the subscription may have to be opened again.
      refill: async visitor => {
        const isOpen = await visitor.button('CANCEL SUBSCRIPTION').isVisible();
        await click(...(isOpen ? [] : ['Gym at any hour']), 'CANCEL SUBSCRIPTION')(visitor);
      },
    },
    'redeem a code': { prepare: steps(click('Redeem a code'), fill({ Code: 'COFFEE6' })), press: 'REDEEM' },
  },
  premiumSubscription: {
    'buy a package': { prepare: visitor => visitor.radio('One month').click(), press: 'NEXT' },
    'redeem a code': { prepare: fill({ 'Tap to enter': 'COFFEE6' }), press: 'REDEEM' },
  },
  SubscriptionDetails: {
    pay: { press: /Per Month$/ },
    cancel: { press: 'CANCEL SUBSCRIPTION' },
  },
  BuyQuerlWithCards: {
    'buy coins': { prepare: visitor => visitor.radio(/ 100$/).click(), press: /^PAY/ },
  },
  myidcards: { 'remove a card': { press: 'Remove Windhoek City Library' } },
  addnewcards: {
    'link a card': {
      prepare: fill({ Code: 'BUS-2026-118' }),
      press: 'OK',
      // Whatever the response is, the scanner closes by itself once a code has been read.
      accepts: [500, 'empty 502', 'broken JSON', 'cut', 'no response', 'refusal 422', 'refusal 200'],
    },
  },
  editHomeScreen: {
    'choose a home': { press: visitor => visitor.radio('Bills only as home'), accepts: ['null data'] },
    'search homes': { prepare: click('Search'), act: fill({ 'Search...': 'bills' }) },
    'open the tiles': { press: 'EDIT' },
    'save the tiles': { prepare: click('EDIT', 'Pay'), press: 'SAVE' },
  },
  gridListPage: { 'open a page': { press: 'Sights' } },
  morePage: { 'open a page': { press: 'Visitors' } },

  inbox: {
    'see businesses': { press: visitor => visitor.tab('Business') },
    'see news': { press: visitor => visitor.tab('Notifications') },
    'search news': {
      prepare: steps(tab('Notifications'), click('Search')),
      act: fill({ 'Search...': 'parcel' }),
    },
    'look up the business of the home screen': { prepare: click('New conversation'), press: 'Ask Orvan' },
    'ask the business of the home screen': {
      prepare: steps(click('New conversation', 'Ask Orvan'), fill({ Message: 'Is there bread?' })),
      press: 'Send',
    },
    'write to the sender of a notification': {
      prepare: steps(tab('Notifications'), toFirstBusiness, fill({ Message: 'Is there bread?' })),
      press: 'Send',
    },
  },
  contacts: {
    search: { prepare: click('Search'), act: fill({ Search: 'cloete' }) },
    'write to a contact': { prepare: click('Johannes Shikongo'), press: 'Chat' },
  },
  chat: {
    write: {
      prepare: fill({ Message: 'Good morning!' }),
      press: 'Send',
      // Messages that couldn't be sent stay in the conversation, and can be sent again from there.
      accepts: [500, 'empty 502', 'broken JSON', 'cut', 'no response', 'refusal 422', 'refusal 200', 401],
    },
    'send a file': {
      act: attach,
      accepts: [500, 'empty 502', 'broken JSON', 'cut', 'no response', 'refusal 422', 'refusal 200', 401],
    },
    leave: { prepare: click('More'), press: /^Leave group/ },
    'see files': { press: visitor => visitor.tab('Files') },
    'remove a member': { prepare: tab('Members'), press: 'Remove Anil Ramdin' },
    'see tasks': { prepare: tab('Milestones'), press: /^Food and drink/ },
    'tick a task': { prepare: toTasks, press: ({ top }) => top.getByRole('checkbox').first() },
    'add a task': { prepare: steps(toTasks, fill({ 'Task title': 'Ice' })), press: 'Add Item' },
    'remove a task': {
      prepare: steps(toTasks, click('Edit Food and drink')),
      press: ({ top }) => top.getByRole('button', { name: /^Remove / }).first(),
    },
    'rename a milestone': {
      prepare: steps(toTasks, click('Edit Food and drink'), fill({ Name: 'Supper' })),
      press: 'SAVE CHANGES',
    },
    'make a milestone': {
      prepare: steps(
        tab('Milestones'),
        click('Create new milestone'),
        fill({ 'Name the milestone': 'Fire', 'Add tasks': 'Wood' }),
        click('Add the task'),
      ),
      press: 'CREATE',
    },
    'delete a milestone': {
      prepare: steps(tab('Milestones'), click('Delete Food and drink')),
      press: 'DELETE',
    },
  },

  vouchers: {
    'grab a free voucher': {
      prepare: click('Two hours of parking'),
      press: 'GRAB THIS VOUCHER',
      // The user has the voucher by then, and can't grab it again.
      accepts: ['null data'],
    },
    'get the price of a voucher': { prepare: click('Third book free'), press: 'GRAB THIS VOUCHER' },
    'see gifts': { press: visitor => visitor.tab('Gift') },
    'see own vouchers': { press: visitor => visitor.tab('Mine') },
    'choose a category': { press: visitor => visitor.tab('Shopping') },
  },
  myVouchers: {
    'see a code': { press: CAKE },
    redeem: { prepare: click(CAKE, 'REDEEM'), press: 'REDEEM', refill: click('REDEEM') },
  },
  loyalty: {
    'see own cards': { press: visitor => visitor.tab('Mine') },
    'choose a category': { press: visitor => visitor.tab('Shopping') },
  },

  airtimeAndData: {
    'get the price of a voucher': { press: /^Buy / },
    'get the price of a top-up': {
      prepare: steps(tab('DIRECT'), fill({ 'Enter a phone number': '0811234567', 'Enter an amount': '10' })),
      press: 'BUY',
    },
    'see recent numbers': { prepare: tab('DIRECT'), press: 'Recently used numbers' },
  },
  water: { 'find a meter': { prepare: fill(meter), press: 'SUBMIT', refill: fill(meter) } },
  electricity: {
    'get the price of a payment': {
      prepare: steps(fill(meter), click('SUBMIT'), fill(total)),
      press: 'BUY',
    },
  },
  dstv: {
    'find a customer': {
      prepare: fill(customer),
      press: 'SUBMIT',
      // Some customers have no product.
      accepts: ['no lists', 'null for lists'],
    },
    'get the price of a payment': {
      prepare: steps(
        fill(customer),
        click('SUBMIT'),
        visitor => visitor.radio(/Compact/).click(),
        click('CONTINUE TO CHECKOUT'),
        fill({ 'Enter a top-up amount': '50' }),
      ),
      press: 'CONFIRM',
    },
  },

  listing: {
    'give a heart': {
      press: ({ top }) => top.getByRole('button', { name: /my itinerary$/ }).first(),
    },
    'write to a business': {
      prepare: steps(
        async visitor => {
          await visitor
            .button(/^Message to /)
            .first()
            .click();
          await visitor.waitUntilQuiet();
        },
        visitor => visitor.top.getByRole('textbox').last().fill('Are you open?'),
      ),
      press: 'Send',
    },
  },
  travelMap: { 'choose a category': { press: visitor => visitor.tab('Eat & drink') } },
  listingDetails: {
    chat: { press: 'Chat' },
    'see vouchers': { press: visitor => visitor.tab('Grab Vouchers') },
    'get the price of products': {
      prepare: steps(tab('Products'), async visitor => {
        await visitor
          .button(/^More /)
          .first()
          .click();
      }),
      press: 'CONTINUE TO CHECKOUT',
    },
  },
  brochures: { 'choose a category': { press: visitor => visitor.tab('Travel') } },
  quoteBidVelmo: {
    'ask all matching businesses': {
      prepare: steps(tab('Catering'), fill(wish)),
      press: 'Submit',
      refill: steps(tab('Catering'), fill(wish)),
    },
  },
  listingQuoteAndBid: {
    'ask one business': { prepare: fill(wish), press: 'Submit', refill: fill(wish) },
  },
  cabVelmo: {
    'search a place': { act: fill({ 'Where are you Going? Search Here!': 'stadium' }) },
    'order a cab': { prepare: toCab, press: 'REQUEST CAB', refill: toCab },
  },
  operatorWebView: { 'remove an operator': { press: /^Remove / } },

  lotto: {
    'see the history': { press: visitor => visitor.tab('My History') },
    'unfold a ticket': { prepare: tab('My History'), press: /^Desert Six/ },
  },
  playLotto: { 'reserve a ticket': { prepare: toTicket, press: 'PLAY NOW!' } },
  gameSummary: {
    'go on to checkout': {
      // This scene shows a ticket that has been reserved before.
      prepare: steps(
        visitor => visitor.open('playLotto', sceneSamples.playLotto),
        toTicket,
        click('PLAY NOW!'),
        visitor => visitor.top.getByRole('checkbox').click(),
      ),
      press: 'CONTINUE TO CHECKOUT',
      leave: 'Back',
    },
  },
  shop: {
    'set filters': { press: 'FILTERS' },
    'find by name': { prepare: click('Search'), act: fill({ Search: 'kudu' }) },
    'give a heart': { press: 'Add Kalahari Mall to my favourites' },
    'see the favourites': { press: 'My favourites' },
  },
  marketPlace: {
    'choose a category': { press: visitor => visitor.tab('Bakkies') },
    'search listings': { prepare: click('Search'), act: fill({ 'Search...': 'winch' }) },
    'look for tags': { prepare: click('FILTERS', 'ADD KEYWORD TAGS'), act: fill({ Search: 'diesel' }) },
    'filter by a category': {
      prepare: steps(click('FILTERS'), visitor =>
        visitor.page.getByRole('checkbox', { name: 'Bakkies' }).click(),
      ),
      press: 'FILTER RESULTS',
    },
    'add a listing to the favourites': { press: 'Add Station wagon to my favourites' },
    'open a listing': { press: 'Open Station wagon' },
    'place a bid': {
      prepare: steps(click('Open Station wagon', 'Bid'), fill({ 'YOUR BID': '200000' })),
      press: 'PLACE BID',
    },
    'buy tickets': {
      prepare: steps(tab('Raffle'), click('Open Weekend at the sea for two', 'Buy'), fill({ TICKETS: '2' })),
      press: 'DONE',
      refill: fill({ TICKETS: '2' }),
    },
    'write to a seller': {
      prepare: steps(click('Open Station wagon', 'Chat'), fill({ Message: 'Is it still there?' })),
      press: 'Send',
    },
    'buy an article': {
      prepare: steps(toMarketplace(1), async visitor => {
        const article = visitor.platform.state.listings.find(
          ({ group, business, poster }) => group === 'SHOP' && business && poster.id !== demoUsers.selma.id,
        );
        await click(`Open ${article?.name}`)(visitor);
      }),
      press: 'Buy',
    },
    'delete a listing': {
      before: ownListing(),
      prepare: click('Open Station wagon', 'Delete'),
      press: ({ page }) => page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }),
      refill: click('Delete'),
    },
    'pay for a listing': {
      before: ownListing({ isPending: true }),
      prepare: click('Open Station wagon'),
      press: 'PAY FOR LISTING',
    },
    'list a car': offer(3, [/^CAR MAKE/, 'Ford', /^CAR MODEL/, 'Ranger', /^MODEL TYPE/, 'Bakkie'], {
      'NAME THIS LISTING': 'Ranger',
      'MILEAGE Km': '90000',
      'ENGINE SIZE': '2.2',
      'YEAR REGISTERED': '2020',
    }),
    'list a house': offer(2, [/^PROPERTY TYPE/, 'Houses'], {
      'NAME YOUR PROPERTY': 'House',
      'PROPERTY SIZE (in m2)': '90',
      'FLOOR SIZE (in m2)': '72',
      Bedrooms: '2',
      Bathrooms: '1',
      Garages: '0',
    }),
    'list an article': offer(1, [/^CATEGORY/, 'Furniture'], { 'NAME THIS LISTING': 'Chair' }),
    'list goats': offer(5, [/^AGRICULTURE TYPE/, 'Livestock'], { 'NAME YOUR AGRICULTURE': 'Goats' }),
    'offer a raffle': {
      prepare: steps(
        toMarketplace(9),
        click('Create a listing', /^RAFFLE CATEGORY/, 'Home', /^ADD TOWN/, 'Outjo'),
        fill({
          'NAME YOUR RAFFLE': 'A quilt',
          'GIVE A DESCRIPTION': 'Sewn by four aunts.',
          'TICKET PRICE': '1000',
          'RAFFLE DURATION (in days)': '30',
          'SET THE LIMIT': '80',
        }),
        click('NEXT'),
        fill({ "TYPE 'I ACCEPT' TO CONTINUE": 'i accept' }),
      ),
      press: 'CONTINUE',
      refill: click('Create a listing', 'NEXT'),
      accepts: toldAnywhere,
    },
  },
  shopProduct: {
    'order a burger': {
      prepare: steps(click('Add Cheese burger'), visitor => visitor.radio(/^Kudu/).click()),
      press: 'ADD TO CART',
    },
    'order one more': {
      before: withCart,
      press: 'Add Cola',
      // Each tap orders one more.
      accepts: ['two taps'],
    },
    'change an order': {
      before: withCart,
      prepare: click('SHOW CART', /^Cola/, 'More Cola'),
      press: 'UPDATE CART',
    },
    'reduce an order to zero': {
      before: withBurger,
      prepare: click('SHOW CART', /^Cheese burger/, 'Less Cheese burger'),
      press: 'UPDATE CART',
    },
    'remove a product from the cart': { before: withCart, prepare: click('SHOW CART'), press: 'Remove Cola' },
    'empty the cart': { before: withCart, prepare: click('SHOW CART'), press: 'CLEAR MY CART' },
    'ask for the delivery': { before: withCart, press: 'CONTINUE' },
    'save an address': {
      before: withCart,
      prepare: steps(typeNewAddress, click('SAVE THIS ADDRESS'), fill({ 'Name this location': 'Home' })),
      press: 'CONFIRM',
      refill: click('SAVE THIS ADDRESS'),
    },
    'save an address on the way to checkout': {
      before: withCart,
      prepare: steps(typeNewAddress, click('CONTINUE TO CHECKOUT'), fill({ 'Name this location': 'Home' })),
      press: 'CONFIRM',
      refill: click('CONTINUE TO CHECKOUT'),
    },
    'get the price of a delivery': {
      before: withAddress,
      prepare: steps(chooseDelivery, visitor => visitor.radio(/^Home/).click()),
      press: 'CONTINUE TO CHECKOUT',
    },
    'get the price of the cart': {
      before: withCart,
      prepare: steps(click('CONTINUE'), visitor => visitor.radio('Self Collection').click()),
      press: 'CONTINUE TO CHECKOUT',
    },
    'give a heart': { press: /to my favourites$/ },
    'chat with the business': { prepare: click('More'), press: 'Chat' },
  },

  sos: {
    'send an SOS': {
      // The SOS goes out one second after the button was held.
      act: steps(holdPanicButton, visitor => visitor.pass(1000)),
      accepts: toldAnywhere,
    },
    'list watches': {
      press: visitor => visitor.tab('Neighborhood Watch'),
      // Only the number 1 marks a watch as active.
      accepts: ['texts for numbers'],
    },
    'search watches': {
      prepare: steps(tab('Neighborhood Watch'), click('Search')),
      act: fill({ 'Search...': 'vineta' }),
    },
    'connect to a watch': { prepare: tab('Neighborhood Watch'), press: /^Katutura/ },
    'open the medical details': { press: 'ADD MEDICAL INFO' },
    'save the medical details': {
      prepare: steps(click('ADD MEDICAL INFO'), fill({ ALLERGIES: 'Bees' })),
      press: 'SAVE',
    },
    'add a friend': {
      prepare: steps(click('ADD MEDICAL INFO', 'Add a Rescue Friend'), fill(friend)),
      press: 'SAVE',
    },
    'edit a friend': {
      prepare: steps(click('ADD MEDICAL INFO', /^Edit Ndapewa/), fill({ RELATION: 'Aunt' })),
      press: 'SAVE',
    },
    'remove a friend': { prepare: click('ADD MEDICAL INFO'), press: /^Remove Ndapewa/ },
  },
  careviaHome: {
    'choose the role': {
      prepare: steps(visitor => visitor.open('careviaHome'), click('Customer')),
      press: sure,
    },
  },
  careviaDoctorInfo: {
    'save the details': {
      before: becomeConsultant,
      // Change something, because unchanged details would be stored already.
      prepare: steps(openAs('doctor', 'careviaDoctorInfo'), fill({ 'Workspace (Optional)': 'Clinic' })),
      press: 'SUBMIT',
    },
  },
  careviaDoctorSchedule: { 'save the week': { ...asConsultant('careviaDoctorSchedule'), press: 'SAVE' } },
  careviaDoctorEarnings: {
    'see the previous month': { ...asConsultant('careviaDoctorEarnings'), press: 'Earlier month' },
  },
  careviaAppointments: {
    'see past appointments': {
      ...asConsultant('careviaAppointments'),
      press: visitor => visitor.tab('Past'),
    },
  },
  editProfile: {
    'change the photo': { act: choosePicture('Change photo') },
    'choose a country': { act: steps(click(/^LOCATION/), pick(/^COUNTRY/, 'Namibia')) },
    save: { prepare: fill({ NAME: 'Selma Ndahafa' }), press: 'SAVE CHANGES' },
  },

  careviaAppointmentView: {
    'open the appointment': { before: steady, prepare: telehealth('patient'), press: /^Ongoing/ },
    'add a photo': {
      before: steady,
      prepare: visit('patient'),
      act: choosePicture('Add to Customer Photos'),
    },
    'remove a photo': { before: fillVisit, prepare: visit('patient'), press: 'Remove Customer Photos 1' },
    'start the call': {
      before: steady,
      prepare: visit('patient'),
      press: 'START CALL',
      async act(visitor) {
        await visitor.control?.click();
        // Wait until the browser has refused the camera.
        const connecting = visitor.page.getByText('Connecting...');
        await connecting.waitFor({ state: 'hidden' }).catch(() => {});
      },
    },
    complete: { before: fillAsConsultant, prepare: steps(visit('doctor'), click('COMPLETE')), press: sure },
  },
  careviaPrescription: {
    'add a line': {
      before: fillAsConsultant,
      prepare: steps(
        visit('doctor'),
        click('Write prescription', 'Add a line'),
        fill({ Medication: 'Ginger tea', Dosage: 'A cup', Quantity: '20' }),
        pickDay(/^Duration .Start/),
        pickDay(/^Duration .End/),
      ),
      press: 'ADD',
    },
    'delete a line': {
      before: fillAsConsultant,
      prepare: steps(visit('doctor'), click('Write prescription')),
      press: 'Delete Paracetamol',
    },
  },
  careviaChangeSchedule: {
    'ask to move': {
      before: becomeConsultant,
      prepare: steps(
        telehealth('doctor'),
        click(/TH5103/, 'Change'),
        fill({ Reason: 'I am travelling' }),
        chooseSlot,
        click('SUBMIT'),
      ),
      press: sure,
      accepts: toldAnywhere,
    },
    withdraw: {
      before: visitor => {
        becomeConsultant(visitor);
        askToMove(visitor);
      },
      prepare: steps(telehealth('doctor'), click(/TH5103/, 'Change', 'DELETE')),
      press: sure,
      accepts: toldAnywhere,
    },
  },
  careviaChangeRequestView: {
    answer: {
      before: askToMove,
      prepare: steps(telehealth('patient'), click(/TH5103/, 'Reject')),
      press: sure,
      accepts: toldAnywhere,
    },
  },
  careviaMedicalHistory: {
    save: {
      prepare: steps(
        openAs('patient', 'careviaMedicalHistory'),
        fill({
          'Do you have any allergies? (Required)': 'Nuts',
          'Which medicines do you take? (Required)': 'None',
        }),
      ),
      press: 'PROCEED TO PAYMENT',
    },
  },
  consultPaymentContainer: {
    'close the page': {
      prepare: steps(
        openAs('patient', 'consultPaymentContainer'),
        click('Payment method 1'),
        payAnyway,
        click('CLOSE'),
      ),
      press: ({ page }) => page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }),
      async act(visitor) {
        await visitor.control?.click();
        await visitor.waitUntilQuiet();
        await visitor.closeNotices();
      },
      accepts: toldAnywhere,
    },
  },
  careviaConsultationNote: {
    save: {
      before: becomeConsultant,
      prepare: steps(visit('doctor'), click('Write notes'), fill({ 'Consultation Note': 'Rest' })),
      press: 'SAVE',
    },
  },

  checkout: { 'pay with coins': payWith('My Querl$'), 'pay by card': payWith(/^Card/) },
  addCreditCard: {
    'save a card': { prepare: fill(newCard), press: 'SAVE CARD', accepts: ['null data'] },
  },
  paymentSecurity: {
    'ask for a code': { prepare: click(/PIN$/), press: 'SEND OTP' },
    'set the PIN': {
      prepare: steps(click(/PIN$/, 'SEND OTP'), visitor =>
        fill({ PIN: '4711', OTP: visitor.code() })(visitor),
      ),
      press: 'SAVE NEW PIN',
    },
  },
};
