import { readMedia } from '#/core/platform/mediaItem';
import { isOn, listOf, numberOf, textOf } from '#/core/platform/read';
import type { CategoryNode, DirectoryBusiness } from '../records';

export const readBusiness = (business: DirectoryBusiness): DirectoryBusiness => ({
  ...business,
  id: numberOf(business.id),
  name: textOf(business.name),
  slider_images: readMedia(business.slider_images),
  featured: listOf(business.featured),
  velmo_tags: listOf(business.velmo_tags),
  address_street: textOf(business.address_street),
  description: textOf(business.description),
  ...('favorite' in business && { favorite: isOn(business.favorite) }),
  affordability: Number(business.affordability) || 0,
});

export const readNode = (node: CategoryNode): CategoryNode => ({
  ...node,
  // Not `numberOf`, which would throw: the node of a single business may have no id.
  id: Number(node.id),
  name: textOf(node.name),
  all_children: listOf(node.all_children).map(readNode),
  business: node.business ? readBusiness(node.business) : null,
});
