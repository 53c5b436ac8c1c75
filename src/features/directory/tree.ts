import type { CategoryNode, DirectoryBusiness } from './records';

export interface Contents {
  /** The subcategories of a category; empty if its businesses are direct children. */
  parts: CategoryNode[];
  businesses: DirectoryBusiness[];
}

/** Leaves out nodes without a business. */
const businessesIn = (node?: CategoryNode): DirectoryBusiness[] =>
  (node?.all_children ?? []).flatMap(({ business }) => business ?? []);

export const businessesBelow = (nodes: CategoryNode[]): DirectoryBusiness[] =>
  nodes.flatMap(({ business, all_children }) => [
    ...(business ? [business] : []),
    ...businessesBelow(all_children),
  ]);

/**
 * The subcategories of a category, and the businesses of the chosen one or, without a choice, of the first.
 * The first child that isn't empty shows whether there are subcategories at all.
 */
export function contentsOf(category: CategoryNode | undefined, partId?: number): Contents {
  const children = category?.all_children ?? [];
  const firstNonEmpty = children.find(({ business, all_children }) => business || all_children.length);
  if (!firstNonEmpty || firstNonEmpty.business) return { parts: [], businesses: businessesIn(category) };
  return {
    parts: children,
    businesses: businessesIn(children.find(({ id }) => id === partId) ?? children[0]),
  };
}
