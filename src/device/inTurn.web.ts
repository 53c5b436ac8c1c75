/** Without a secure connection browsers keep no order among their windows. */
export const inTurn = async (name: string, work: () => Promise<void>): Promise<void> => {
  await (navigator.locks ? navigator.locks.request(name, work) : work());
};
