/** An answer in the platform's place: the request hasn't left the device. */
export const unsent = {
  success: false,
  message: 'There is no connection, so nothing was sent. Please try again.',
};
