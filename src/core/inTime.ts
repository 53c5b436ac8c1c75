/** For reads that something else waits for, in milliseconds. Some hang while the rest of the platform works. */
export const LONGEST_LOOK = 15_000;

/** What is found, or nothing if that takes too long. */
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
