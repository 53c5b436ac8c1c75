/** Without a secure connection browsers keep no order among their windows. */
export const inTurn = async (name: string, work: () => Promise<void>): Promise<void> => {
  await (navigator.locks ? navigator.locks.request(name, work) : work());
};

/** Old browsers let none hear of another. */
export function joinWindows<News>(name: string, hear: (news: News) => void): (news: News) => void {
  if (!('BroadcastChannel' in globalThis)) return () => {};
  const channel = new BroadcastChannel(name);
  channel.onmessage = ({ data }) => hear(data);
  return news => channel.postMessage(news);
}
