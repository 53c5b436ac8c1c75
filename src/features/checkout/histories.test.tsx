import fc from 'fast-check';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { applyMiddleware, createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { expect, test, vi } from 'vitest';
import type { Account } from '#/core/platform/records';
import { histories } from '../../../scripts/histories';
import type { CheckoutSceneParams } from './productTypes';

const phone = vi.hoisted(() => ({
  currentState: 'active',
  listeners: new Set<() => void>(),
  addEventListener(_: string, listener: () => void) {
    phone.listeners.add(listener);
    return { remove: () => phone.listeners.delete(listener) };
  },
}));
vi.mock('react-native', () => ({ AppState: phone }));
// Without the extension, this would be the version for browsers.
vi.mock('#/device/windows', () => import('#/device/windows.ts'));
vi.mock('#/core/notices/report', () => ({ report: () => {} }));

const kept = new Map<string, string>();

/** Loads the application afresh. */
async function load() {
  vi.resetModules();
  return {
    ...(await import('./usePayment')),
    ...(await import('#/core/data/changes')),
    ...(await import('#/core/navigation/back')),
    ...(await import('#/core/notices/notify')),
    ...(await import('#/core/platform/api')),
    ...(await import('#/core/user/session')),
  };
}

interface Scene {
  id: number;
  /** Undefined in other scenes than the checkout. */
  checkout?: ReturnType<Awaited<ReturnType<typeof load>>['usePayment']> & { isReceiptShown: boolean };
}

/** All payments are for the same purchase. */
interface Payment {
  user: number;
  scene: Scene;
  respond: (response: object) => void;
  state: 'sent' | 'at the bank' | 'ended';
  /** Whether the application is still waiting for the outcome. */
  isAwaited: boolean;
  /** How many scenes had been opened, and payments sent, when the application learned that it is paid. */
  paidAfter?: { scenes: number; payments: number };
  /** The messages that were open at that time. They are about other payments. */
  others: unknown[];
  /** Whether the user knows the outcome, or needn't know it, because a later payment has worked. */
  isSettled: boolean;
}

let application: Awaited<ReturnType<typeof load>>;
let root: ReactTestRenderer | undefined;
let scenes: Scene[];
let opened = 0;
let payments: Payment[];
let [user, otherUser] = [1, 2];
let story: string[];

const promise = (what: string, isKept: unknown) => isKept || expect.fail([what, ...story].join('\n'));
const isInFront = () => phone.currentState === 'active';
/** Phones stop the timers soon after the user has left the app. */
const pass = (time: number) =>
  act(async () => void (await vi.advanceTimersByTimeAsync(isInFront() ? time : Math.min(time, 400))));

const cart = [{ type: 'TOTAL', amount: 5 }];
const airtime = { title: '', productType: 'airtimetopup', phoneNumber: '081', cart } as CheckoutSceneParams;
const coins = { id: 70, name: '', nickname: '', balance: 9, nad_value: 9 };
const reloadBalance = () => new Promise(resolve => setTimeout(resolve, 100));
const store = createStore(() => ({}), applyMiddleware(thunk));

function Checkout({ scene }: { scene: Scene }) {
  const [isReceiptShown, setReceiptShown] = useState(false);
  scene.checkout = { ...application.usePayment(airtime, coins, setReceiptShown), isReceiptShown };
  application.useReloadOnChange(['balance'], reloadBalance);
  return null;
}

async function show(open: Scene[]) {
  scenes = open;
  const { SceneShownContext } = application;
  const drawn = open.map(scene => (
    <SceneShownContext key={scene.id} value={scene === open.at(-1)}>
      {'checkout' in scene && <Checkout scene={scene} />}
    </SceneShownContext>
  ));
  await act(async () => {
    root?.update(<Provider store={store}>{drawn}</Provider>);
  });
}

async function signIn() {
  for (const payment of payments) payment.isAwaited = false;
  await application.startSession({ account: { id: user } as Account, token: `token ${user}` });
  await show([]);
}

async function start() {
  vi.clearAllTimers();
  phone.listeners.clear();
  phone.currentState = 'active';
  application = await load();
  const body = { success: true, data: {} };
  Object.assign(application.api, {
    get: async () => ({ status: 200, body }),
    charge: () => new Promise(respond => send(respond)),
  });
  await act(async () => {
    root?.unmount();
    root = create(null as never);
  });
  await signIn();
}

function send(respond: Payment['respond']) {
  story.push(`  Payment ${payments.length + 1} is sent.`);
  const scene = scenes.at(-1) as Scene;
  payments.push({ user, scene, respond, state: 'sent', isAwaited: true, others: [], isSettled: false });
}

/** Checks what the user has been told. */
async function check() {
  await pass(0);
  const { dialogs } = application.notices.get();
  const texts = dialogs.map(({ message }) => message).join();
  promise("Nobody hears of another user's payments.", !texts.includes(`user ${otherUser}`));
  for (const [index, { scene, isAwaited, paidAfter, others }] of (isInFront() ? payments : []).entries()) {
    const isReceiptShown = scene === scenes.at(-1) && scene.checkout?.isReceiptShown;
    const isTold =
      isReceiptShown ||
      dialogs.some(dialog => dialog.title === 'PURCHASE SUCCESSFUL' && !others.includes(dialog));
    if (!isAwaited || !paidAfter || !isTold) continue;
    for (const [place, other] of payments.entries())
      if (other.user === user && (place <= index || other.scene === scene)) other.isSettled = true;
  }
}

async function end(payment: Payment | undefined, outcome: 'paid' | 'refused' | 'unknown') {
  if (!payment) return;
  const { scene, respond, isAwaited, state } = payment;
  const challenge = scene.checkout?.challenges.find(({ id }) => id === payments.indexOf(payment) + 1);
  payment.state = 'ended';
  // The bank's decision gets lost if the checkout is closed.
  if (!isAwaited || (state === 'at the bank' && !(challenge && scenes.includes(scene)))) return;
  if (outcome === 'paid') payment.paidAfter = { scenes: opened, payments: payments.length };
  payment.others = application.notices.get().dialogs;
  if (outcome === 'refused') payment.isSettled = true;
  const hadReceipt = scene.checkout?.isReceiptShown;
  const message = `This is for user ${payment.user}, payment ${payments.indexOf(payment) + 1}`;
  const responses = {
    paid: { status: 200, body: { success: true, message } },
    refused: { status: 422, body: { success: false, message } },
    unknown: { status: 500 },
  };
  await act(async () => {
    if (challenge) scene.checkout?.decide(challenge, outcome === 'paid');
    else respond(responses[outcome]);
  });
  promise('An open receipt stays.', !hadReceipt || scene.checkout?.isReceiptShown);
  const { dialogs, toast } = application.notices.get();
  const isPaid = payments.some(other => other.user === payment.user && other.paidAfter);
  promise(
    'The user is told about a failure.',
    outcome === 'paid' || isPaid || dialogs.length || (isInFront() && toast),
  );
}

const first = (state: Payment['state']) => payments.find(payment => payment.state === state);
const last = (state: Payment['state']) => payments.findLast(payment => payment.state === state);

function setState(state: 'active' | 'background') {
  phone.currentState = state;
  for (const listener of [...phone.listeners]) listener();
}

async function comeBack(open = scenes, accepted?: Payment) {
  setState('active');
  await end(accepted, 'paid');
  // A link opens its scene a moment after the return.
  await pass(300);
  await show(open);
  // Up to a second after the return, the application isn't sure yet that the user has seen the receipt.
  await pass(700);
}

const events = {
  async 'The user pays.'() {
    await pass(1000);
    await check();
    for (const { close } of application.notices.get().dialogs) close();
    const isHere = scenes.at(-1)?.checkout && !scenes.at(-1)?.checkout?.receipt;
    if (!isInFront() || scenes.at(-1)?.checkout?.isPaying) return;
    if (!isHere) await show([...scenes, { id: ++opened, checkout: undefined }]);
    const { id, checkout } = scenes.at(-1) as Required<Scene>;
    const isOpen = payments.some(
      one => one.user === user && (!one.isSettled || (one.paidAfter && one.paidAfter.scenes >= id)),
    );
    const going = checkout.confirmPaying();
    await pass(0);
    const [question] = application.notices.get().dialogs;
    promise(
      `The user is asked before they pay again: ${isOpen}`,
      isOpen === (question?.title === 'Pay again?'),
    );
    question?.close('yes');
    if (await going) await act(async () => void checkout.pay('1234'));
  },
  'The user goes back.': () => isInFront() && !scenes.at(-1)?.checkout?.isPaying && show(scenes.slice(0, -1)),
  'A link opens another scene.': () => isInFront() && show([...scenes, { id: ++opened }]),
  'The user leaves the app.': () => setState('background'),
  'The user returns to the app.': () => comeBack(),
  'The user returns by a link, which closes all scenes.': () => comeBack([]),
  'The first payment is accepted when the user returns, before a link closes all scenes.': () =>
    comeBack([], first('sent')),
  'The app ends, and starts again.': start,
  async 'Another user signs in.'() {
    [user, otherUser] = [otherUser, user];
    await signIn();
  },
  async '3 seconds pass.'() {
    await pass(3000);
    await check();
    const isLate = payments.some(one => one.isAwaited && one.paidAfter && !one.isSettled);
    promise('The user is told that it is paid.', !isInFront() || !isLate);
  },
  'The first payment is accepted.': () => end(first('sent'), 'paid'),
  'The last payment is accepted.': () => end(last('sent'), 'paid'),
  'The last payment is refused.': () => end(last('sent'), 'refused'),
  'The last response is lost.': () => end(last('sent'), 'unknown'),
  async 'The bank has to confirm the last payment.'() {
    const payment = last('sent');
    if (!payment) return;
    payment.state = 'at the bank';
    const data = { require3DS: true, id: payments.indexOf(payment) + 1, token: 'token' };
    if (payment.isAwaited)
      await act(async () => payment.respond({ status: 200, body: { success: true, data } }));
    // Nobody can confirm it there if the checkout is closed.
    if (payment.isAwaited && !scenes.includes(payment.scene)) payment.isSettled = true;
  },
  'The bank accepts.': () => end(first('at the bank'), 'paid'),
  'The bank refuses.': () => end(first('at the bank'), 'refused'),
};
type Event = keyof typeof events;

async function play(history: Event[]) {
  [payments, story, scenes] = [[], [], []];
  kept.clear();
  user = Math.max(user, otherUser) + 1;
  otherUser = user + 1;
  await (root ? signIn() : start());
  for (const event of [
    'The user pays.',
    ...history,
    'The user returns to the app.',
    '3 seconds pass.',
  ] as const) {
    story.push(event);
    await events[event]();
    await check();
  }
}

test('whatever happens, nobody pays twice without a question, and everybody learns that they have paid', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
    removeItem: (key: string) => kept.delete(key),
  });
  const event = fc.constantFrom(...(Object.keys(events) as Event[]));
  const history = fc.array(event, { maxLength: 30, size: 'max' });
  // The last payment isn't reported yet, although the message about the first one is still open.
  const example: Event[] = [
    'The user returns by a link, which closes all scenes.',
    'The user pays.',
    'The first payment is accepted.',
    'The user returns to the app.',
    'The first payment is accepted.',
    'The app ends, and starts again.',
    'The user pays.',
  ];
  // The first payment is confirmed at the bank while the user is paying again.
  const late: Event[] = [
    'The bank has to confirm the last payment.',
    'The user pays.',
    'The bank accepts.',
    '3 seconds pass.',
    'The last response is lost.',
  ];
  await fc.assert(fc.asyncProperty(history, play), { ...histories(600), examples: [[example], [late]] });
});
