export type { UserVoucher } from './records';
