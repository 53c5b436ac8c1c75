/** On phones `modules/send-once` sees to it that nothing but a read goes out twice. */
export const sendOnce = {
  prepare: async (_readOnly: string): Promise<void> => {},
  body: (text?: string): RequestInit => ({ body: text }),
};
