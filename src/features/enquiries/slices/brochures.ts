import { defineOperation, isStatusOk } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { readMedia } from '#/core/platform/mediaItem';
import { path } from '#/core/platform/path';
import { listOf, textOf } from '#/core/platform/read';
import type { Paginator } from '#/core/platform/records';
import type { BrochureCategory, BrochureEntry } from '../records';

type AppId = number | undefined;

const ofApp = (appId: AppId) => ({ app_id: appId || null });

const readEntry = (entry: BrochureEntry): BrochureEntry => ({
  ...entry,
  business_name: textOf(entry.business_name),
  media: readMedia(entry.media),
  business_tags: listOf(entry.business_tags),
});

export const getBrochureCategory = defineOperation({
  type: 'GET_BROCHURE_CATEGORY',
  request: (appId: AppId, token: Token) =>
    api.get(path`/api/voduzuduziz/brochuremaincategories`, token, ofApp(appId)),
  accept: isStatusOk,
  pick: (body: { data: BrochureCategory[] }) =>
    wholeList(wholeList(body.data).rows.map(category => ({ ...category, name: textOf(category.name) }))),
});

export const getBrochureList = defineOperation({
  type: 'GET_BROCHURE_LIST',
  request: (categoryId: number, appId: AppId, token: Token) =>
    api.get(path`/api/voduzuduziz/brochures/${categoryId}`, token, ofApp(appId)),
  accept: isStatusOk,
  pick: (body: { data: Paginator<BrochureEntry> }) =>
    wholeList(wholeList(body.data.data).rows.map(readEntry)),
});

export const BrochuresReducer = defineSlice()
  .follow(getBrochureCategory, {
    loading: 'isBrochureCategoryLoading',
    error: 'brochureCategoryError',
    rows: 'brochureCategory',
  })
  .follow(getBrochureList, {
    loading: 'isBrochureListLoading',
    error: 'brochureListError',
    rows: 'brochureList',
  });
