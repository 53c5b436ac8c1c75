/** Without https, or if the user has blocked storage, browsers offer no locks: `work` then runs at once. */
export const runExclusively = async (name: string, work: () => Promise<void>): Promise<void> => {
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

/** Without effect in old browsers and if the user has blocked storage: there is no `BroadcastChannel` then. */
export function joinWindows<News>(name: string, hear: (news: News) => void): (news: News) => void {
  try {
    const channel = new BroadcastChannel(name);
    channel.onmessage = ({ data }) => hear(data);
    return news => channel.postMessage(news);
  } catch {
    return () => {};
  }
}
