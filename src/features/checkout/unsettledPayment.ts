import { notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import { sameId } from '#/core/platform/read';
import { storage, type UnsettledPayment } from '#/core/storage/storage';
import { app } from '#/core/user/app';
import { isInMauritius } from '#/core/user/market';
import { untilInFront } from '#/device/useInFront';
import { joinWindows, runExclusively } from '#/device/windows';

type Method = UnsettledPayment['method'];

/** Where the user can see whether a payment went through. In Mauritius the wallet has no such tabs. */
export function whereToCheck(method: Method): string {
  if (isInMauritius(app.get())) return 'your bank account';
  const tabs = { account: '"Querl$"', card: '"History"' };
  return `${method ? tabs[method] : `${tabs.account} and ${tabs.card}`} in your wallet`;
}

export const checkFirstText = (place: string): string => `Please check ${place} before you pay again.`;

const DAY = 24 * 60 * 60 * 1000;

/**
 * Removes marks after a day, because the user has checked the payment by then. A mark from the future was set
 * before the clock was put back, so its day starts again.
 */
const renew = (marks: UnsettledPayment[]): UnsettledPayment[] =>
  marks.flatMap(mark => {
    const now = Date.now();
    if (mark.time > now) return { ...mark, time: now };
    return now - mark.time < DAY ? mark : [];
  });

const isSame = (one: UnsettledPayment, other: UnsettledPayment) =>
  one.purchase === other.purchase && sameId(one.userId, other.userId);

/** Payments made in any window. A checkout that was opened earlier must ask before it pays the same again. */
const paid = observable({ attempts: [] as UnsettledPayment[] });
const notePaid = (attempt: UnsettledPayment) => paid.set({ attempts: [...paid.get().attempts, attempt] });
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

  private mark = (method?: Method): UnsettledPayment => ({
    id: `${Date.now()} ${Math.random()}`,
    userId: app.get().account?.id ?? 0,
    purchase: this.purchase,
    method,
    time: Date.now(),
  });

  private needsConfirmation = (mark: UnsettledPayment) =>
    isSame(mark, this.mark()) && !this.agreed.includes(mark.id);

  private paidSince = () => paid.get().attempts.slice(this.paidBefore);

  subscribe = paid.subscribe;

  /** Whether another checkout, in any window, has paid this purchase since the user last agreed here. */
  isPaidElsewhere = (): boolean => !this.isPaid && this.paidSince().some(this.needsConfirmation);

  /** Attempts that have or may have paid this purchase, except those that the user has already accepted. */
  private async findOpen(): Promise<UnsettledPayment[]> {
    const stored = await storage.readMarks('unsettledPayments');
    const marks = renew(stored);
    if (marks.some(mark => !stored.includes(mark))) await storage.changeMarks('unsettledPayments', renew);
    return [...marks, ...this.paidSince()].filter(this.needsConfirmation);
  }

  /** Asks the user if an earlier attempt may have gone through. False if they want to check that first. */
  confirmAnother(): Promise<boolean> {
    this.agreed = [];
    return this.confirmNewer();
  }

  private async confirmNewer(): Promise<boolean> {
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
  async begin(method?: Method): Promise<UnsettledPayment | null> {
    const attempt = this.mark(method);
    this.begun.push(attempt.id);
    let isNoted = false;
    while (!isNoted) {
      if (this.isPaid || !(await this.confirmNewer()) || this.isPaid) return null;
      await runExclusively('payment', async () => {
        if ((await this.findOpen()).length) return;
        await storage.changeMarks('unsettledPayments', marks => [...renew(marks), attempt]);
        isNoted = true;
      });
    }
    return attempt;
  }

  /** From now on, other checkouts ask before they pay for the same purchase. The attempt stays stored until its `end`. */
  tellPaid(attempt: UnsettledPayment): void {
    this.isPaid = true;
    notePaid(attempt);
    tellOtherWindows(attempt);
  }

  /**
   * Forgets the attempt, because the user is told its outcome: a success as soon as they are back to see it. After a
   * success, earlier attempts and those of this checkout don't matter any more, but a later one of another checkout does.
   */
  async end(attempt: UnsettledPayment, isPaid = false): Promise<void> {
    if (isPaid) {
      if (!this.isPaid) this.tellPaid(attempt);
      await untilInFront();
    }
    await storage.changeMarks('unsettledPayments', marks => {
      const own = marks.findIndex(({ id }) => id === attempt.id);
      const isOver = (mark: UnsettledPayment, place: number) =>
        place === own || (isPaid && isSame(mark, attempt) && (place < own || this.begun.includes(mark.id)));
      return marks.filter((mark, place) => !isOver(mark, place));
    });
  }
}
