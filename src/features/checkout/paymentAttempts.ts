import { notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import { sameId } from '#/core/platform/read';
import { type PaymentAttempt, storage } from '#/core/storage/storage';
import { app } from '#/core/user/app';
import { isInMauritius } from '#/core/user/market';
import { untilInFront } from '#/device/useInFront';
import { joinWindows, runExclusively } from '#/device/windows';

type Method = PaymentAttempt['method'];

/** Where the user can see whether a payment went through. In Mauritius the wallet has no such tabs. */
export function whereToCheck(method: Method): string {
  if (isInMauritius(app.get())) return 'your bank account';
  const tabs = { account: '"Querl$"', card: '"History"' };
  return `${method ? tabs[method] : `${tabs.account} and ${tabs.card}`} in your wallet`;
}

export const checkFirstText = (place: string): string => `Please check ${place} before you pay again.`;

const DAY = 24 * 60 * 60 * 1000;

/**
 * Removes attempts after a day, because the user has checked the payment by then. An attempt from the future was
 * stored before the clock was put back, so its day starts again.
 */
const renew = (attempts: PaymentAttempt[]): PaymentAttempt[] =>
  attempts.flatMap(attempt => {
    const now = Date.now();
    if (attempt.time > now) return { ...attempt, time: now };
    return now - attempt.time < DAY ? attempt : [];
  });

const isSame = (one: PaymentAttempt, other: PaymentAttempt) =>
  one.purchase === other.purchase && sameId(one.userId, other.userId);

/** Payments made in any window. A checkout that was opened earlier must ask before it pays the same again. */
const paid = observable({ attempts: [] as PaymentAttempt[] });
const notePaid = (attempt: PaymentAttempt) => paid.set({ attempts: [...paid.get().attempts, attempt] });
const tellOtherWindows = joinWindows('paid', notePaid);

/**
 * Stores each payment attempt on the device until the user is told its outcome, because a reload, a sign-out or an
 * empty battery may come first.
 */
export class PaymentAttempts {
  isPaid = false;
  /** Ids of the attempts of this checkout. */
  private readonly begun: string[] = [];
  /** Ids of earlier attempts after which the user has agreed to pay again. */
  private agreed: string[] = [];
  private readonly paidBefore = paid.get().attempts.length;

  constructor(
    /** Identifies the purchase, and is the same for every attempt: see `getPurchaseKey`. */
    private readonly purchase: string,
    private readonly place?: string,
  ) {}

  private newAttempt = (method?: Method): PaymentAttempt => ({
    id: `${Date.now()} ${Math.random()}`,
    userId: app.get().account?.id ?? 0,
    purchase: this.purchase,
    method,
    time: Date.now(),
  });

  private mustAskAbout = (attempt: PaymentAttempt) =>
    isSame(attempt, this.newAttempt()) && !this.agreed.includes(attempt.id);

  private paidSince = () => paid.get().attempts.slice(this.paidBefore);

  subscribe = paid.subscribe;

  /** Whether another checkout, in any window, has paid this purchase since the user last agreed here. */
  isPaidElsewhere = (): boolean => !this.isPaid && this.paidSince().some(this.mustAskAbout);

  /** Attempts that have or may have paid this purchase, except those that the user has already accepted. */
  private async findOpen(): Promise<PaymentAttempt[]> {
    const stored = await storage.readMarks('unsettledPayments');
    const attempts = renew(stored);
    if (attempts.some(attempt => !stored.includes(attempt)))
      await storage.changeMarks('unsettledPayments', renew);
    return [...attempts, ...this.paidSince()].filter(this.mustAskAbout);
  }

  /** Asks the user if an earlier attempt may have gone through. False if they want to check that first. */
  askToPayAgain(): Promise<boolean> {
    this.agreed = [];
    return this.askAboutNewAttempts();
  }

  /** The same, but without a question about attempts after which the user has already agreed. */
  private async askAboutNewAttempts(): Promise<boolean> {
    const open = await this.findOpen();
    const [last] = open;
    if (last) {
      // Compared by id, because a stored attempt is a copy.
      const isPaid = open.some(({ id }) => paid.get().attempts.some(attempt => attempt.id === id));
      const end = isPaid ? 'has' : 'may have';
      const method = open.every(attempt => attempt.method === last.method) ? last.method : undefined;
      const question = `Your last payment ${end} gone through. ${checkFirstText(this.place ?? whereToCheck(method))}`;
      if (!(await notify.confirm('Pay again?', question, 'Pay again'))) return false;
    }
    this.agreed.push(...open.map(({ id }) => id));
    return true;
  }

  /**
   * Stores the next attempt. Null if there must be none: either the purchase is paid by now, or the user
   * wants to check another attempt first, which may have just begun in another window.
   */
  async begin(method?: Method): Promise<PaymentAttempt | null> {
    const attempt = this.newAttempt(method);
    this.begun.push(attempt.id);
    let isNoted = false;
    while (!isNoted) {
      if (this.isPaid || !(await this.askAboutNewAttempts()) || this.isPaid) return null;
      await runExclusively('payment', async () => {
        if ((await this.findOpen()).length) return;
        await storage.changeMarks('unsettledPayments', stored => [...renew(stored), attempt]);
        isNoted = true;
      });
    }
    return attempt;
  }

  /** From now on, other checkouts ask before they pay for the same purchase. The attempt stays stored until its `end`. */
  tellPaid(attempt: PaymentAttempt): void {
    this.isPaid = true;
    notePaid(attempt);
    tellOtherWindows(attempt);
  }

  /**
   * Forgets the attempt, because the user is told its outcome: a success as soon as they are back to see it. After a
   * success, earlier attempts and those of this checkout don't matter any more, but a later one of another checkout does.
   */
  async end(attempt: PaymentAttempt, isPaid = false): Promise<void> {
    if (isPaid) {
      if (!this.isPaid) this.tellPaid(attempt);
      await untilInFront();
      // Again, for checkouts that were opened before the user knew of the payment.
      this.tellPaid(attempt);
    }
    await storage.changeMarks('unsettledPayments', stored => {
      const own = stored.findIndex(({ id }) => id === attempt.id);
      const isOver = (other: PaymentAttempt, place: number) =>
        place === own || (isPaid && isSame(other, attempt) && (place < own || this.begun.includes(other.id)));
      return stored.filter((other, place) => !isOver(other, place));
    });
  }
}
