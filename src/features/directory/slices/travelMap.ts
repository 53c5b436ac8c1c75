import { defineOperation, isNotRefused } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { showReadFailure } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { tagLists } from '#/core/data/tagLists';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { CategoryNode } from '../records';
import { getLocationTags, getTree, readNodes } from './listing';

/** The common part of operations that load the direct subcategories of a category, without businesses. */
export const mainCategories = {
  request: (id: number, token: Token) =>
    api.get(path`/api/ecosystem/businesslistings/maincategories/getall/${id}`, token),
  pick: readNodes,
  emptyText: 'There was an error when getting loyalties',
};

export const getMainCategory = defineOperation({
  type: 'GET_TRAVELMAP_CATEGORY',
  ...mainCategories,
  notice: showReadFailure,
});

export const getBusinessList = defineOperation({
  type: 'GET_TRAVELMAP_BUSINESS_LIST',
  request: getTree,
  accept: isNotRefused,
  pick(body: { obj: CategoryNode[] }) {
    const [category] = readNodes(body).rows;
    if (!category) throw new TypeError('The answer has no category');
    return wholeList(category.all_children);
  },
  notice: 'none',
});

export const TravelMapReducer = defineSlice()
  .follow(getMainCategory, {
    loading: 'isGetTravelMapCategoryLoading',
    error: 'travelMapCategoryError',
    rows: 'travelMapCategory',
  })
  // `travelMapBusinessList` contains what is directly below the selected category.
  .follow(getBusinessList, {
    loading: 'isGetTravelMapBusinessLoading',
    error: 'travelMapBusinessListError',
    rows: 'travelMapBusinessList',
  })
  .with(tagLists(getLocationTags));
