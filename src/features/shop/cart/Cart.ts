import { isUnsent, type Outcome, WORKED } from '#/core/data/operation';
import { readWhile } from '#/core/data/readWhile';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import { withTimeout } from '#/core/withTimeout';
import type { CartLine, CatalogueProduct, ShopCart } from '../records';
import { lineOf, type Order, orderOf, quantityProblem } from './order';
import { type Change, hasWorked, nextOf, orderToSend } from './rules';

interface Requests {
  read: () => Promise<Outcome<ShopCart>>;
  /** Adds a line or, with its key, replaces one. */
  put: (order: Order, key?: string) => Promise<Outcome<unknown>>;
  remove: (key: string) => Promise<Outcome<unknown>>;
  clear: () => Promise<Outcome<unknown>>;
}

export interface CartState extends ShopCart {
  /** "failed" if the cart couldn't be read: then `cart` may be out of date. */
  status: 'loading' | 'ready' | 'failed';
  /** What the user has changed and isn't in `cart` yet. */
  changes: Change[];
}

export const notRead: CartState = { status: 'loading', cart: [], total: null, item_count: 0, changes: [] };

const showMissing = () => notify.alert('Check your cart', 'Your last changes may be missing.');

/** The quantity to show next to a product. If its line isn't known, the taps alone would look like the quantity. */
export function quantityOf({ cart, changes }: CartState, product: CatalogueProduct): number {
  const line = lineOf(cart, product);
  return line ? line.quantity + changes.filter(({ tappedId }) => tappedId === product.id).length : 0;
}

/**
 * The cart of one business as the platform stores it. Requests go out one at a time, and after each change the cart
 * is read again. A change is only sent while it is in the list of changes.
 */
export class Cart {
  private readonly state = observable(notRead);
  /** Ends with the last request. */
  private work: Promise<unknown> = Promise.resolve();
  /** Only this read counts. An earlier one may end later, but its lines are out of date. */
  private latestRead: Promise<CartLine[] | null> = Promise.resolve(null);

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(private readonly requests: Requests) {}

  /**
   * Reads the cart for a new visit, after any changes of the last one. If a request hangs, the user doesn't wait for
   * it any longer, and the changes behind it are never sent.
   */
  open = (isStillHere?: () => boolean): Promise<unknown> => {
    const { changes } = this.get();
    // In the list, this keeps later taps on "ADD" from being sent with earlier ones.
    const opening: Change = {};
    this.state.set({ ...notRead, changes: [...changes, opening] });
    this.work = this.waitFor(changes).then(() => {
      if (changes.some(this.isWanted)) showMissing();
      this.forget([...changes, opening]);
    });
    return this.readForScene(isStillHere);
  };

  /** Resolves when these changes have ended. Gives up if no new cart arrives for a while: then requests hang. */
  private async waitFor(changes: Change[]): Promise<void> {
    if (!changes.some(this.isWanted)) return;
    const { cart } = this.get();
    const hasMoved = new Promise<true>(resolve => {
      const stop = this.subscribe(() => {
        if (changes.some(this.isWanted) && this.get().cart === cart) return;
        stop();
        resolve(true);
      });
    });
    if (await withTimeout(hasMoved)) await this.waitFor(changes);
  }

  /** After a sign-out: drops the changes that aren't sent yet, and ignores a read that is still running. */
  end = (): void => {
    this.latestRead = Promise.resolve(null);
    this.forget(this.get().changes);
  };

  /** Reads the cart. Resolves with null after a failure. */
  read = (): Promise<CartLine[] | null> => this.readForScene();

  /** The same, but the user is only told of a failure if they still see the scene. */
  readForScene = (isStillHere?: () => boolean): Promise<CartLine[] | null> =>
    this.enqueue(() => this.load(isStillHere));

  /** Resolves when no request is running or waiting any more. */
  settled = (): Promise<unknown> => this.work;

  remove = (key: string): Promise<boolean> => this.change(() => this.write(this.requests.remove(key)));
  clear = (): Promise<boolean> => this.change(() => this.write(this.requests.clear()));

  /**
   * Creates the function with which one dialog sends its order. Retries never add a second line. After a tap
   * on "ADD" without a dialog, `tappedId` is the id of the product.
   */
  createSender(tappedId?: Change['tappedId']): (order: Order) => Promise<boolean> {
    let first: CartLine[] | undefined;
    return order =>
      this.change(async (lines, taps) => {
        first ??= lines;
        const sent = orderToSend({ ...order, quantity: order.quantity * taps }, first, lines);
        const isAlreadyRemoved = !sent.quantity && !lines.some(({ key }) => key === sent.key);
        return isAlreadyRemoved || this.write(this.requests.put(sent, sent.key), sent, lines);
      }, tappedId);
  }

  /** Whether "ADD" adds a piece at once. If the quantity isn't known, the user sets it in the order dialog. */
  canAddOne = (product: CatalogueProduct): boolean =>
    this.get().status === 'ready' && !product.additional_options && quantityOf(this.get(), product) > 0;

  /** Adds one piece of a product without options. Taps that are sent together have no result of their own. */
  addOne = async (product: CatalogueProduct): Promise<void> => {
    const limit = quantityProblem(quantityOf(this.get(), product) + 1);
    if (limit) notify.alert('Error', limit);
    await this.createSender(product.id)({ ...orderOf(product, []), quantity: 1 });
  };

  private enqueue<Result>(task: () => Promise<Result>): Promise<Result> {
    const done = this.work.then(task);
    this.work = done.catch(() => {});
    return done;
  }

  private change(send: (lines: CartLine[], taps: number) => Promise<boolean>, tappedId?: Change['tappedId']) {
    const change = { tappedId };
    this.state.set({ changes: [...this.get().changes, change] });
    return this.enqueue(async () => {
      if (this.isWanted(change) && this.get().status !== 'ready') await this.load();
      // It may have been sent with an earlier tap, or given up.
      if (!this.isWanted(change)) return false;
      const { status, cart, changes } = this.get();
      const sent = nextOf(changes);
      const isDone = status === 'ready' && (await send(cart, sent.length));
      this.forget(sent);
      // The message of the next change would soon replace the toast about the failure.
      if (!isDone && this.get().changes.length) showMissing();
      return isDone;
    });
  }

  private isWanted = (change: Change) => this.get().changes.includes(change);

  private forget(gone: Change[]): void {
    this.state.set({ changes: this.get().changes.filter(change => !gone.includes(change)) });
  }

  /** Waits for the response, and reads the cart again. If the response was lost, that shows whether it has worked. */
  private async write(request: Promise<Outcome<unknown>>, order?: Order, before: CartLine[] = []) {
    const outcome = await request;
    // Offline, reading the cart would fail, too, and the cart would no longer be shown.
    const now = isUnsent(outcome) ? null : await this.load();
    if (outcome.kind === 'ok') return true;
    if (!order || !now || !hasWorked(order, before, now)) return false;
    notify.toast(order.quantity ? 'It is in your cart.' : WORKED);
    return true;
  }

  /** Resolves with null after a failure, or if the response takes too long. But then it is still shown later. */
  private load = (isStillHere = () => true): Promise<CartLine[] | null> => {
    if (this.get().status === 'failed') this.state.set({ status: 'loading' });
    const response = readWhile(isStillHere, this.requests.read);
    const show = async (outcome?: Outcome<ShopCart>): Promise<CartLine[] | null> => {
      if (read !== this.latestRead) return this.latestRead;
      if (!outcome && isStillHere()) notify.toast(ERROR_MESSAGE);
      const found = outcome?.kind === 'ok' ? outcome.data : null;
      this.state.set(found ? { ...found, status: 'ready' } : { status: 'failed' });
      return found?.cart ?? null;
    };
    const read = withTimeout(response).then(show);
    this.latestRead = read;
    response.then(show);
    return read;
  };
}
