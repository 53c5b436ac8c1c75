import { serverTime } from '#/core/formats/serverTime';
import { amountOf, isOff, isOn, numberOf, textOf } from '#/core/platform/read';
import type {
  ChatFile,
  ChatMainInfo,
  ChatMessage,
  ChatMilestone,
  ChatVoucher,
  GroupChatMember,
  MilestoneTask,
} from './records';

const isTime = (time: unknown): time is string =>
  typeof time === 'string' && time !== '' && serverTime(time).isValid();

/** Null if the price is missing, since that doesn't mean that the voucher is free. */
const sumOf = (value: unknown) => (value || value === 0 ? amountOf(value) : null);

/** Missing numbers become 0: an error here would hide the whole list of messages. */
const readVoucher = (sent?: ChatVoucher | null): ChatVoucher | null =>
  sent
    ? {
        ...sent,
        id: amountOf(sent.id),
        name: textOf(sent.name),
        created_at: textOf(sent.created_at),
        end_date: textOf(sent.end_date),
        value_was: sumOf(sent.value_was),
        value_now: sumOf(sent.value_now),
        discount_percentage: amountOf(sent.discount_percentage),
        // Not converted to a number, since that would shorten "15.50" to 15.5.
        value_premium_save: sent.value_premium_save ?? 0,
        is_feature: isOn(sent.is_feature) ? 1 : 0,
        is_premium: isOn(sent.is_premium) ? 1 : 0,
        is_user_premium: isOn(sent.is_user_premium),
        is_gift_voucher: isOff(sent.is_gift_voucher) ? 0 : 1,
      }
    : null;

/** Reads a message from the history or an event. In events the time may be missing or in another field. */
export const readMessage = (sent: ChatMessage): ChatMessage => ({
  ...sent,
  userId: Number(sent.userId) || 0,
  userName: textOf(sent.userName),
  message: textOf(sent.message),
  time: [sent.time, sent.created_at].find(isTime) ?? '',
  voucher: readVoucher(sent.voucher),
  grab_voucher: readVoucher(sent.grab_voucher),
});

export const readMessages = (sent: ChatMessage[]): ChatMessage[] => sent.map(readMessage);

export function readMainInfo({ inbox, chatBusiness, group_chat }: ChatMainInfo): ChatMainInfo {
  return {
    group_chat: textOf(group_chat),
    inbox: { ...inbox, channel_name: textOf(inbox?.channel_name), done: textOf(inbox?.done) },
    chatBusiness,
  };
}

export const readMembers = (sent: GroupChatMember[]): GroupChatMember[] =>
  sent.map(member => ({
    ...member,
    name: textOf(member.name),
    pivot: { is_admin: isOn(member.pivot?.is_admin) ? 1 : 0 },
  }));

export const readFiles = (sent: ChatFile[]): ChatFile[] =>
  sent.map(file => ({
    ...file,
    type: file.type || 'FILE',
    file_name: textOf(file.file_name),
    link: textOf(file.link),
    file_ext: textOf(file.file_ext),
  }));

export const readMilestone = (sent: ChatMilestone): ChatMilestone => ({
  ...sent,
  id: numberOf(sent.id),
  name: textOf(sent.name),
  tasks_completed: Number(sent.tasks_completed) || 0,
});

/** Every value counts as set, except for empty ones, 0 and false, also as texts. */
const isSet = (value: unknown) => Boolean(value) && value !== '0' && value !== 'false';

export const readTask = (sent: MilestoneTask): MilestoneTask => ({
  ...sent,
  id: numberOf(sent.id),
  name: textOf(sent.name),
  completed: isSet(sent.completed) ? 1 : 0,
});

/** Leaves out deleted tasks. */
export const readTasks = (sent: MilestoneTask[]): MilestoneTask[] =>
  sent.filter(task => !isSet(task.deleted)).map(readTask);
