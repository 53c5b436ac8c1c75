import type { CategoryNode, DirectoryBusiness } from './records';

export interface Contents {
  /** What a category is divided into; nothing where its businesses stand in it directly. */
  parts: CategoryNode[];
  businesses: DirectoryBusiness[];
}

/** Places without a business are left out. */
const businessesIn = (node?: CategoryNode): DirectoryBusiness[] =>
  (node?.all_children ?? []).flatMap(({ business }) => business ?? []);

export const businessesBelow = (nodes: CategoryNode[]): DirectoryBusiness[] =>
  nodes.flatMap(({ business, all_children }) => [
    ...(business ? [business] : []),
    ...businessesBelow(all_children),
  ]);

/**
 * What shows of a category, with one of its parts chosen or none yet. Its first child that isn't empty tells how it is
 * built.
 */
export function contentsOf(category: CategoryNode | undefined, partId?: number): Contents {
  const children = category?.all_children ?? [];
  const telling = children.find(({ business, all_children }) => business || all_children.length);
  if (!telling || telling.business) return { parts: [], businesses: businessesIn(category) };
  return {
    parts: children,
    businesses: businessesIn(children.find(({ id }) => id === partId) ?? children[0]),
  };
}
