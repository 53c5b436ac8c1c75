/** The timeout in milliseconds for reads that block something else. Some hang while the rest works. */
export const LONGEST_LOOK = 15_000;

/** Resolves with the result, or with undefined if it takes longer than `longest`. */
export async function inTime<Found>(
  looking: Promise<Found>,
  longest = LONGEST_LOOK,
): Promise<Found | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<undefined>(resolve => {
    timer = setTimeout(() => resolve(undefined), longest);
  });
  try {
    return await Promise.race([looking, patience]);
  } finally {
    clearTimeout(timer);
  }
}
