import { textOf } from '#/core/read';

/** "1,250.00" is 1250; what is none counts as nothing, for a price says less than its listing. */
export const amountOf = (value: unknown): number => Number(textOf(value).replaceAll(',', '')) || 0;
