import fc from 'fast-check';
import { test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { sum } from '#/core/formats/money';
import { notify } from '#/core/notices/notify';
import { api, NoResponse, type PlatformResponse } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { histories } from '../../../../scripts/histories';
import type { CartItemRequest, CartLine, CatalogueProduct } from '../records';
import { readProduct } from '../slices/readRecords';
import type { Cart } from './Cart';
import { type Order, orderFromLine, orderOf } from './order';
import { cartOf } from './useCart';

const bread = readProduct({ id: 1, name: 'bread' } as CatalogueProduct);
const burger = readProduct({ id: 2, name: 'burger', additional_options: true } as CatalogueProduct);
const productOf = ({ product_id }: Pick<CartLine, 'product_id'>) => (product_id === 1 ? bread : burger);

/** What can happen to a request, with the milliseconds before and after the platform does the work. */
const fates = {
  'is slow': [1000, 50, 'response'],
  'gets a late response': [50, 1000, 'response'],
  'is lost': [50, 50, 'no request'],
  'loses its response': [50, 50, 'no response'],
  'is refused': [50, 50, 'refusal'],
  'hangs and is lost': [200_000, 0, 'no request'],
  'hangs after the work': [50, 200_000, 'no response'],
  'is answered after 100 s': [50, 100_000, 'response'],
} as const;

/** Longer than the longest request. */
const LONG = 210_000;

let shop = 0;
let cart: Cart;
/** The platform's cart, by the keys of the lines. */
let stored: Map<string, CartLine>;
/** How many pieces the user may expect. Each burger has its own instruction and is counted by it. */
let expected: Map<string, number[]>;
let nextFates: (keyof typeof fates)[];
let story: string[];
let errors: number;
/** The number of the user's acts that haven't ended. */
let running: number;
/** A spinner covers the screen or the dialog of the cart. */
let isBusy: boolean;
/** Resolves when the next visit has read the cart. Until then the user waits for the result of what they did. */
let patience: Promise<undefined>;
let endPatience: (opening: Promise<undefined>) => void;
/** Sends the latest order from its dialog. */
let submit: (() => void) | null;

const tell = (text: string) => story.push(`${Date.now() / 1000} s: ${text}`);
const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));
const price = () => sum([...stored.values()].map(({ amount }) => amount));

function store(item: CartItemRequest, key: string) {
  const { name } = productOf(item);
  stored.set(key, { ...item, key, name, amount: 5 * item.quantity, variants: [], modifiers: [] });
}

/** Does what a request asks for. Undefined if the platform refuses it. */
function work(text: string, item: CartItemRequest) {
  const [act, key = '', change] = text.split('/').slice(5);
  if (act === 'item' && !stored.has(key)) return;
  if (act === 'add') store(item, `line-${story.length}`);
  if (act === 'clear') stored.clear();
  if (change === 'update') store(item, key);
  if (change === 'remove') stored.delete(key);
  return { success: true, message: 'Done', cart: [...stored.values()], total: price() };
}

async function request({ text }: Path, item?: unknown): Promise<PlatformResponse> {
  const fate = nextFates.shift();
  const [up, down, end] = fate ? fates[fate] : [50, 50, 'response'];
  tell(`  The request "${text.split('/').slice(4).join(' ')}" ${fate ?? 'succeeds'}.`);
  await wait(up);
  const body = end.endsWith('response') ? work(text, item as CartItemRequest) : undefined;
  await wait(down);
  if (end.startsWith('no')) throw new NoResponse();
  return body ? { status: 200, body } : { status: 422, body: { success: false } };
}

const dispatch = ((action: unknown) => typeof action === 'function' && action(dispatch)) as Dispatch;

const nameOf = ({ name, instruction }: CartLine) => instruction || name;
const expectedOf = (name: string) => expected.get(name) ?? [0];
const countOf = (lines: Iterable<CartLine>, name: string) =>
  sum([...lines].map(line => (nameOf(line) === name ? line.quantity : 0)));

/** After this the user expects a new quantity, by default one piece more. After an error it may be the old one. */
async function act(run: () => Promise<unknown>, names: string[] = [], quantity?: number) {
  const before = errors;
  for (const name of names) expected.set(name, expectedOf(name));
  running += 1;
  const hasWorked = (await Promise.race([run(), patience])) ?? errors === before;
  running -= 1;
  for (const name of names) {
    const changed = expectedOf(name).map(count => quantity ?? count + 1);
    expected.set(name, hasWorked ? changed : [...expectedOf(name), ...changed]);
  }
}

/** Sends an order from a new dialog. */
function order(ordered: Order) {
  const send = cart.createSender();
  submit = () => act(() => send(ordered), [ordered.instruction || ordered.product.name], ordered.quantity);
  submit();
}

/** Changes the first line, or all, in the dialog of the cart. */
async function changeCart(quantity: number, run: (line: CartLine) => Promise<unknown>, isForAll = false) {
  const [line] = cart.get().cart;
  if (!line || cart.get().status !== 'ready' || isBusy) return;
  submit = null;
  isBusy = true;
  await act(() => run(line), isForAll ? [...expected.keys()] : [nameOf(line)], quantity);
  isBusy = false;
}

const events: Record<string, () => unknown> = {
  async 'The user taps ADD at the bread.'() {
    submit = null;
    if (cart.canAddOne(bread)) {
      // They want one more than they see.
      if (!running) expected.set('bread', [countOf(cart.get().cart, 'bread')]);
      return act(() => cart.addOne(bread), ['bread']);
    }
    if (isBusy) return;
    isBusy = true;
    const visit = patience;
    await Promise.race([cart.settled(), patience]);
    isBusy = false;
    if (visit !== patience) return;
    const start = orderOf(bread, cart.get().cart);
    if (start.key || cart.get().status === 'ready') order({ ...start, quantity: start.quantity + 1 });
  },
  'The user orders a burger.': () =>
    order({ ...orderOf(burger, cart.get().cart), instruction: `burger ${expected.size}` }),
  'The user sends the order again.': () => running || submit?.(),
  'The user wants 3 pieces of the first line.': () =>
    changeCart(3, line => cart.createSender()({ ...orderFromLine(productOf(line), line), quantity: 3 })),
  'The user removes the first line.': () => changeCart(0, ({ key }) => cart.remove(key)),
  'The user clears the cart.': () => changeCart(0, cart.clear, true),
  'The user comes back after another device has cleared the cart.'() {
    const readEmptyCart = () => {
      stored.clear();
      return cart.read();
    };
    if (!running) changeCart(0, readEmptyCart, true);
  },
  'The user leaves the shop and comes back.'() {
    submit = null;
    cart = cartOf(shop, dispatch, 'token');
    const opening = cart.open().then(() => undefined);
    endPatience(opening);
    patience = new Promise(resolve => {
      endPatience = resolve;
    });
    act(() => opening);
  },
  'The user comes back from another scene.': () => act(cart.read),
};
const pauses: Record<string, number> = { '0.1 s pass.': 100, '10 s pass.': 10_000 };
for (const fate of Object.keys(fates) as typeof nextFates)
  events[`The next request ${fate}.`] = () => nextFates.push(fate);

function check(isKept: boolean, promise: string) {
  if (!isKept) throw new Error([promise, ...story].join('\n'));
}

/** When the user sees the result of all they did, it has to be what they expect. */
function look() {
  const { status, total } = cart.get();
  if (running || status !== 'ready') return;
  check(total === (price() || null), `The user sees the price ${total}, but the cart costs ${price()}.`);
  for (const [name, counts] of expected) {
    const count = countOf(stored.values(), name);
    check(counts.includes(count), `${count} x ${name} in the cart, but the user expects ${counts}.`);
    expected.set(name, [count]);
  }
}

async function play(history: string[]) {
  vi.setSystemTime(0);
  [nextFates, story, errors, running, isBusy, submit] = [[], [], 0, 0, false, null];
  endPatience = () => {};
  [stored, expected] = [new Map(), new Map([['bread', [1]]])];
  shop += 1;
  store({ business_id: shop, product_id: 1, quantity: 1, instruction: '' }, 'line-0');
  for (const event of ['The user leaves the shop and comes back.', ...history]) {
    tell(event);
    events[event]?.();
    await vi.advanceTimersByTimeAsync(pauses[event] ?? 0);
    look();
  }
  nextFates = [];
  await vi.advanceTimersByTimeAsync(LONG);
  act(cart.read);
  await vi.advanceTimersByTimeAsync(1000);
  check(!running && cart.get().status === 'ready', 'The cart is never shown.');
  look();
}

test('what the user has ordered is in the cart once, and nothing else', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  const show = (text = '') => {
    tell(`  Message: ${text}`);
    if (text !== 'Done') errors += 1;
  };
  vi.spyOn(notify, 'toast').mockImplementation(show);
  vi.spyOn(notify, 'alert').mockImplementation(async (_title, text) => show(text));
  vi.spyOn(api, 'get').mockImplementation(path => request(path));
  vi.spyOn(api, 'post').mockImplementation((path, _token, body) => request(path, body));
  const event = fc.constantFrom(...Object.keys(events), ...Object.keys(pauses));
  const history = fc.array(event, { maxLength: 20, size: 'max' });
  await fc.assert(fc.asyncProperty(history, play), histories(3000));
});
