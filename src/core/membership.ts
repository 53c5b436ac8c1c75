import { isOff, isOn } from './read';

type Member = { premium_member?: unknown } | null | undefined;

/** Where the flag says nothing, `unsure` does. */
const read = (member: Member, unsure: boolean) =>
  unsure ? !isOff(member?.premium_member) : isOn(member?.premium_member);

/** Whether the account belongs to a premium member: it knows of an upgrade at once. */
export const isPremiumAccount = (account: Member, unsure = false): boolean => read(account, unsure);

/** The same as the platform has told it with the user's home. */
export const isPremiumStatus = (status: Member, unsure = false): boolean => read(status, unsure);
