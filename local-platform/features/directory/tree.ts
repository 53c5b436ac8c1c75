import type { CategoryNode } from '#/features/directory/records';
import { businessOf, type Listed } from './businesses';

/** A category of the directory. It contains other categories or, at the end of the tree, businesses. */
export interface Branch {
  id: number;
  name: string;
  image_name?: string;
  children?: Branch[];
  /** Only at the end of the tree: the businesses in these trades and towns, or in all towns. */
  trades?: string[];
  towns?: string[];
}

/** Parses a category with businesses: "name: trade, trade". Without a colon the name is also the trade. */
const leaf = (id: number, text: string, towns?: string[]): Branch => {
  const [name = '', trades = name] = text.split(': ');
  return { id, name, trades: trades.split(', '), towns };
};

const regions: [name: string, towns: string[]][] = [
  ['Swakopmund & the coast', ['Swakopmund', 'Walvis Bay', 'Henties Bay']],
  ['Windhoek', ['Windhoek', 'Okahandja']],
  ['Sossusvlei & the south', ['Keetmanshoop', 'Lüderitz']],
  ['Etosha', ['Otjiwarongo', 'Outjo', 'Tsumeb']],
  ['The north', ['Oshakati', 'Ongwediva']],
  ['Kavango & Zambezi', ['Rundu', 'Katima Mulilo']],
];

/** Each region has these categories. A tab with several parts gets a second row of tabs. */
const offers: [name: string, tabs: [name: string, parts: string[]][]][] = [
  [
    'Food & drink',
    [
      ['eat in', ['Bakeries, Cafés, Grills, Desserts']],
      ['take home', ['Meat & fish', 'Groceries']],
    ],
  ],
  [
    'Shopping',
    [
      ['everyday', ['Home & garden', 'Electronics', 'Books & toys']],
      ['going out', ['Fashion, Sports, Gifts']],
    ],
  ],
  [
    'Services',
    [
      ['people', ['Health & beauty']],
      ['cars', ['Cars']],
      ['animals', ['Pets']],
    ],
  ],
  ['Stay & explore', [['travel', ['Travel, Gifts']]]],
];

const region = ([name, towns]: (typeof regions)[number], place: number): Branch => {
  const id = 1000 * (place + 1);
  return {
    id,
    name,
    children: offers.map(([offer, tabs], nth) => ({
      id: id + 100 * (nth + 1),
      name: offer,
      children: tabs.map(([tab, parts], index) => {
        const tabId = id + 100 * (nth + 1) + 10 * (index + 1);
        if (parts.length === 1) return { ...leaf(tabId, `${tab}: ${parts[0]}`), towns };
        return {
          id: tabId,
          name: tab,
          children: parts.map((part, last) => leaf(tabId + last + 1, part, towns)),
        };
      }),
    })),
  };
};

const travel = (id: number, name: string, picture: string, parts: string[]): Branch => ({
  id,
  name,
  image_name: picture,
  children: parts.map((part, index) => leaf(id + 1 + index, part)),
});

const branches: Branch[] = [
  { id: 44, name: 'Navigate', children: regions.map(region) },
  {
    id: 15,
    name: 'Travel',
    children: [
      travel(841, 'eat & drink', 'line-utensils', ['coffee & cake: Bakeries, Cafés', 'Grills', 'Desserts']),
      travel(851, 'explore', '', ['beds & tours: Travel', 'Gifts', 'Sports']),
      travel(861, 'on the road', 'line-car', ['Cars', 'Groceries', 'pharmacies: Health & beauty']),
    ],
  },
];

const within = (branch: Branch): Branch[] => [branch, ...(branch.children ?? []).flatMap(within)];

export const branchOf = (id: number): Branch | undefined =>
  branches.flatMap(within).find(branch => branch.id === id);

/** A category without its children. */
export const headOf = ({ id, name, image_name = '' }: Branch): Partial<CategoryNode> => ({
  id,
  name,
  image_name,
});

/** A category with everything below it. */
export function nodeOf(branch: Branch, all: Listed[], favorites: Set<number>): Partial<CategoryNode> {
  const { trades, towns, children = [] } = branch;
  const businesses = trades
    ? all.filter(
        ({ profile: { category, town } }) =>
          trades.includes(category) && (towns?.includes(town.name) ?? true),
      )
    : [];
  return {
    ...headOf(branch),
    all_children: [
      ...children.map(child => nodeOf(child, all, favorites)),
      ...businesses.map(listed => ({
        id: branch.id * 10_000 + listed.merchant.business_id,
        name: '',
        business_id: listed.merchant.business_id,
        business: businessOf(listed, favorites),
      })),
    ] as CategoryNode[],
  };
}
