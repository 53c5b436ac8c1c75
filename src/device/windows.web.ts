/** Without a secure connection browsers keep no order among their windows, nor where the user lets pages store nothing. */
export const inTurn = async (name: string, work: () => Promise<void>): Promise<void> => {
  let hasBegun = false;
  const begin = () => {
    hasBegun = true;
    return work();
  };
  try {
    await (navigator.locks ? navigator.locks.request(name, begin) : begin());
  } catch (failure) {
    if (hasBegun) throw failure;
    await work();
  }
};

/** Old browsers let none hear of another, nor do those that may store nothing. */
export function joinWindows<News>(name: string, hear: (news: News) => void): (news: News) => void {
  try {
    const channel = new BroadcastChannel(name);
    channel.onmessage = ({ data }) => hear(data);
    return news => channel.postMessage(news);
  } catch {
    return () => {};
  }
}
