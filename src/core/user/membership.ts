import { isOff, isOn } from '../platform/read';

type Member = { premium_member?: unknown } | null | undefined;

/** `unsure` is the result if the flag is missing. */
const read = (member: Member, unsure: boolean) =>
  unsure ? !isOff(member?.premium_member) : isOn(member?.premium_member);

/** Premium membership as stored in the account, which changes directly after an upgrade. */
export const isPremiumAccount = (account: Member, unsure = false): boolean => read(account, unsure);

/** Premium membership as last loaded with the home screen. */
export const isPremiumStatus = (status: Member, unsure = false): boolean => read(status, unsure);
