/** The timeout in milliseconds for reads that block something else. Some reads hang while all others work. */
export const READ_TIMEOUT = 15_000;

/** Resolves with the result, or with undefined if it takes longer than `timeout`. */
export async function withTimeout<Found>(
  promise: Promise<Found>,
  timeout = READ_TIMEOUT,
): Promise<Found | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<undefined>(resolve => {
    timer = setTimeout(() => resolve(undefined), timeout);
  });
  try {
    return await Promise.race([promise, patience]);
  } finally {
    clearTimeout(timer);
  }
}
