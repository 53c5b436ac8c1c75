import { isUnsent, type Outcome } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import { withTimeout } from '#/core/withTimeout';
import type { CartLine, CatalogueProduct, ShopCart } from '../records';
import { lineOf, MOST, type Order, orderOf, quantityProblem } from './order';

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
  /** The number of taps on "ADD" that aren't in `cart` yet, by the id of the product. */
  taps: ReadonlyMap<CatalogueProduct['id'], number>;
}

/** The quantity to show next to a product. If its line isn't known, the taps alone would look like the quantity. */
export function quantityOf({ cart, taps }: CartState, product: CatalogueProduct): number {
  const line = lineOf(cart, product);
  return line ? line.quantity + (taps.get(product.id) ?? 0) : 0;
}

/** Shown if a write has worked although its response was lost. */
const IN_CART = 'It is in your cart.';

/** The product's line that was added since `before`, if there is one. */
const addedTo = (before: CartLine[], now: CartLine[], product: CatalogueProduct) =>
  lineOf(
    now.filter(({ key }) => !before.some(line => line.key === key)),
    product,
  );

/**
 * The cart of one business as the platform stores it. Writes go out one at a time, and after each the cart is
 * read again. If that fails, the next order reads the cart first.
 */
export class Cart {
  private readonly state = observable<CartState>({
    status: 'loading',
    cart: [],
    total: null,
    item_count: 0,
    taps: new Map(),
  });
  private queue: Promise<unknown> = Promise.resolve();
  /** Resolves when the last change has ended. */
  private lastChange = this.queue;
  private lastRead = 0;
  /** The lines as they were last read; null while they may be out of date. */
  private freshLines: CartLine[] | null = null;
  /**
   * The taps on "ADD" that aren't sent yet, by the id of the product. Each other task starts a new map, because the
   * taps after it must not be sent before it.
   */
  private waitingTaps = new Map<CatalogueProduct['id'], number>();

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(private readonly requests: Requests) {}

  /**
   * Reads the cart for a new scene, after the changes that are still running from an earlier visit. It doesn't wait
   * for earlier reads: if one hangs, users leave the shop and try again.
   */
  open = (): Promise<unknown> => {
    this.queue = withTimeout(this.lastChange);
    this.state.set({ status: 'loading', cart: [] });
    return this.read();
  };

  read = (): Promise<unknown> => this.enqueue(() => this.load());

  remove = (key: string): Promise<boolean> => this.change(() => this.write(() => this.requests.remove(key)));

  clear = (): Promise<boolean> => this.change(() => this.write(this.requests.clear));

  /**
   * Creates the function with which one dialog sends its order. Retries never add a second line. The function
   * resolves with true if the cart now matches the order.
   */
  sender(): (order: Order) => Promise<boolean> {
    let before: CartLine[] | undefined;
    return order =>
      this.change(async () => {
        const lines = await this.lines();
        if (!lines) return false;
        before ??= lines;
        const { product } = order;
        // A plain product has one line. If the dialog opened before the cart was loaded, add to that line.
        const line = order.key || product.additional_options ? undefined : lineOf(before, product);
        const sent = line
          ? {
              ...order,
              quantity: line.quantity + order.quantity,
              instruction: order.instruction || line.instruction,
            }
          : order;
        // An earlier attempt may have worked although its response was lost. Then this one replaces its line.
        const key = order.key ?? (line ?? addedTo(before, lines, product))?.key;
        const isRemoved = (current: CartLine[]) =>
          !sent.quantity && !current.some(other => other.key === key);
        if (isRemoved(lines)) return true;
        if (await this.write(() => this.requests.put(sent, key))) return true;
        if (!this.freshLines) return false;
        const isAdded = key === undefined && addedTo(before, this.freshLines, product) !== undefined;
        if (isAdded) notify.toast(IN_CART);
        return isAdded || isRemoved(this.freshLines);
      });
  }

  /**
   * Whether "ADD" adds a piece at once. If the cart can't be shown, an earlier tap may have worked, so the user
   * sets the quantity in the order dialog.
   */
  canAddOne = (product: CatalogueProduct): boolean => {
    const { status, cart } = this.get();
    return status === 'ready' && !product.additional_options && lineOf(cart, product) !== undefined;
  };

  /** Adds one piece of a product without options. Taps during a write are sent together after it. */
  addOne = (product: CatalogueProduct): Promise<void> => {
    const { id } = product;
    const { waitingTaps } = this;
    this.tap(product, 1);
    waitingTaps.set(id, (waitingTaps.get(id) ?? 0) + 1);
    const done = this.change(async () => {
      const taps = waitingTaps.get(id) ?? 0;
      waitingTaps.delete(id);
      const lines = taps ? await this.lines() : null;
      if (lines) {
        const line = lineOf(lines, product);
        const quantity = (line?.quantity ?? 0) + taps;
        const limit = quantityProblem(quantity);
        if (limit) notify.alert('Error', limit);
        const order = { ...orderOf(product, lines), quantity: Math.min(quantity, MOST) };
        const hasWorked = await this.write(() => this.requests.put(order, line?.key));
        const now = this.freshLines && lineOf(this.freshLines, product)?.quantity;
        if (!hasWorked && now === order.quantity && now !== line?.quantity) notify.toast(IN_CART);
      }
      this.tap(product, -taps);
    });
    this.waitingTaps = waitingTaps;
    return done;
  };

  /** Resolves when no request is running or waiting any more. */
  settled = (): Promise<unknown> => this.queue;

  /** Reads the cart before a payment, because another device may have changed it. Null after a failure. */
  readLines = (): Promise<CartLine[] | null> => this.enqueue(() => this.load());

  private tap({ id }: CatalogueProduct, change: number): void {
    const { taps } = this.get();
    this.state.set({ taps: new Map(taps).set(id, (taps.get(id) ?? 0) + change) });
  }

  private enqueue<Result>(task: () => Promise<Result>): Promise<Result> {
    this.waitingTaps = new Map();
    const done = this.queue.then(task);
    this.queue = done.catch(() => {});
    return done;
  }

  private change<Result>(task: () => Promise<Result>): Promise<Result> {
    const done = this.enqueue(task);
    this.lastChange = this.queue;
    return done;
  }

  private lines = async (): Promise<CartLine[] | null> => this.freshLines ?? (await this.load());

  private async write(send: () => Promise<Outcome<unknown>>): Promise<boolean> {
    const outcome = await send();
    // Offline, reading the cart would fail, too, and the cart would no longer be shown.
    if (!isUnsent(outcome)) await this.load();
    return outcome.kind === 'ok';
  }

  private async load(): Promise<CartLine[] | null> {
    if (this.get().status === 'failed') this.state.set({ status: 'loading' });
    const read = ++this.lastRead;
    const outcome = await this.requests.read();
    const lines = outcome.kind === 'ok' ? outcome.data.cart : null;
    // A late response to a read of an earlier visit may be out of date.
    if (read === this.lastRead) {
      this.freshLines = lines;
      this.state.set(outcome.kind === 'ok' ? { ...outcome.data, status: 'ready' } : { status: 'failed' });
    }
    return lines;
  }
}
