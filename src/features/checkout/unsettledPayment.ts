import { app } from '#/core/app';
import { isInMauritius } from '#/core/market';
import { notify } from '#/core/notify';
import { observable } from '#/core/observable';
import { sameId } from '#/core/read';
import { storage, type UnsettledPayment } from '#/core/storage';
import { inTurn, joinWindows } from '#/device/windows';

type Method = UnsettledPayment['method'];

/** Where the user sees what checkout has paid. The wallet has these tabs in other markets only. */
export function placeOf(method: Method): string {
  if (isInMauritius(app.get())) return 'your bank account';
  const tabs = { account: '"Querl$"', card: '"History"' };
  return `${method ? tabs[method] : `${tabs.account} and ${tabs.card}`} in your wallet`;
}

export const lookFirst = (place: string): string => `Please look at ${place} before you pay again.`;

const DAY = 24 * 60 * 60 * 1000;

/**
 * A mark ends after a day: the user has looked by then. One from later than now was set before the clock was put back,
 * and its day begins anew.
 */
const renew = (marks: UnsettledPayment[]): UnsettledPayment[] =>
  marks.flatMap(mark => {
    const now = Date.now();
    if (mark.time > now) return { ...mark, time: now };
    return now - mark.time < DAY ? mark : [];
  });

const isSame = (one: UnsettledPayment, other: UnsettledPayment) =>
  one.purchase === other.purchase && sameId(one.userId, other.userId);

/** What has been paid in any window: a checkout that has shown the same purchase since before must not pay it unasked. */
const paid = observable({ attempts: [] as UnsettledPayment[] });
const notePaid = (attempt: UnsettledPayment) => paid.set({ attempts: [...paid.get().attempts, attempt] });
const tellOtherWindows = joinWindows('paid', notePaid);

/**
 * Notes on the device each attempt to pay a purchase until its outcome is known: a reload, the end of the
 * session or an empty battery may come first.
 */
export class PaymentAttempts {
  isPaid = false;
  /** Those whose risk the user has taken. */
  private agreed: string[] = [];
  private readonly paidBefore = paid.get().attempts.length;

  constructor(
    /** Names what is paid, the same at each attempt. */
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

  private isNews = (mark: UnsettledPayment) => isSame(mark, this.mark()) && !this.agreed.includes(mark.id);

  private paidSince = () => paid.get().attempts.slice(this.paidBefore);

  subscribe = paid.subscribe;

  /** Another checkout, in whichever window, has paid the same since the user has last agreed here. */
  isPaidElsewhere = (): boolean => !this.isPaid && this.paidSince().some(this.isNews);

  /** What may be paid by now, or is, but for what the user has agreed to. */
  private async findOpen(): Promise<UnsettledPayment[]> {
    const held = await storage.readMarks('unsettledPayments');
    const marks = renew(held);
    if (marks.some(mark => !held.includes(mark))) await storage.changeMarks('unsettledPayments', renew);
    return [...marks, ...this.paidSince()].filter(this.isNews);
  }

  /** False when the user wants to look first what has become of an earlier one. */
  allowAnother(): Promise<boolean> {
    this.agreed = [];
    return this.allowNewer();
  }

  private async allowNewer(): Promise<boolean> {
    const open = await this.findOpen();
    const [last] = open;
    if (last) {
      const end = open.some(attempt => paid.get().attempts.includes(attempt)) ? 'has' : 'may have';
      const method = open.every(attempt => attempt.method === last.method) ? last.method : undefined;
      const question = `Your last payment ${end} gone through. ${lookFirst(this.place ?? placeOf(method))}`;
      if (!(await notify.confirm('Pay again?', question, 'Pay again'))) return false;
    }
    this.agreed.push(...open.map(({ id }) => id));
    return true;
  }

  /**
   * Notes the next attempt. Null when it isn't to be made: the purchase is paid by now, or the user wants to look
   * first at one that was begun since the last question, in another window perhaps and at this very moment.
   */
  async begin(method?: Method): Promise<UnsettledPayment | null> {
    const attempt = this.mark(method);
    let isNoted = false;
    while (!isNoted) {
      if (this.isPaid || !(await this.allowNewer()) || this.isPaid) return null;
      await inTurn('payment', async () => {
        if ((await this.findOpen()).length) return;
        await storage.changeMarks('unsettledPayments', marks => [...renew(marks), attempt]);
        isNoted = true;
      });
    }
    return attempt;
  }

  /** Once the purchase is paid nobody needs to be asked about the other attempts either. */
  end(attempt: UnsettledPayment, isPaid: boolean): Promise<void> {
    this.isPaid ||= isPaid;
    if (isPaid) {
      notePaid(attempt);
      tellOtherWindows(attempt);
    }
    return storage.changeMarks('unsettledPayments', marks =>
      marks.filter(mark => (isPaid ? !isSame(mark, attempt) : mark.id !== attempt.id)),
    );
  }
}
