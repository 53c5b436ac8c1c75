/** The keywords of deep links besides "feed", in search order. Each sets a flag in the parameters of "main". */
const flags = {
  askvelmo: 'askvelmo',
  buy: 'buy',
  airtime: 'airtime',
  shopeats: 'shopeats',
  shopstore: 'shopstore',
  singleshop: 'singleshop',
  vouchers: 'vouchers',
  marketplace: 'marketplace',
  loyalty: 'loyalty',
  directory: 'directory',
  sos: 'sos',
  bidQuote: 'bidQuote',
  more: 'more',
  switch: 'switchPage',
  navigate: 'navigate',
  cabVelmo: 'cabVelmo',
  wallet: 'wallet',
  qrscanner: 'qrscanner',
  parking: 'parking',
  merchants: 'merchants',
} as const;

export type DeepLinkKeyword = keyof typeof flags;
export type DeepLinkFlag = (typeof flags)[DeepLinkKeyword];

/** The parameters of "main" for a deep link. */
export type DeepLinkParams = { [Flag in DeepLinkFlag]?: true } & {
  /** The text after the keyword and a slash. */
  value_id?: string;
  feedPage?: 1;
  feedID?: string;
};

/** Undefined if the text isn't a link; no parameters if the link has no keyword. */
export function parseDeepLink(url: string): DeepLinkParams | undefined {
  const rest = url.split('://')[1];
  if (rest === undefined) return;
  if (rest.includes('feed')) {
    const value_id = rest.split('feed/')[1];
    return { feedPage: 1, value_id, feedID: value_id?.split('id/')[1] };
  }
  const keyword = (Object.keys(flags) as DeepLinkKeyword[]).find(word => rest.includes(word));
  if (!keyword) return {};
  return { [flags[keyword]]: true, value_id: rest.split(`${keyword}/`)[1] };
}
