/** What the user is told where a request hasn't left the device; also an answer in the platform's place. */
export const unsent = {
  success: false,
  message: 'There is no connection, so nothing was sent. Please try again.',
};
