/** The maximum length of a payment PIN. */
export const PIN_LENGTH = 5;

export const isPin = (text: string): boolean => /^\d{4,5}$/.test(text);
