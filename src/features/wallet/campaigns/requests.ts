import { defineOperation } from '#/core/data/operation';
import { openEndedPage } from '#/core/data/page';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { isOn, listOf, numberOf, priceOf, textOf } from '#/core/platform/read';
import type { TieredLoyalty, TieredLoyaltyLevel, TieredLoyaltyTransaction } from '../records';

type Id = number | string;

/** A page that is followed by another one if it is full. */
interface SizedPage<Row> {
  data: Row[];
  /** If it is missing, this is the last page. */
  perPage?: number | null;
}

const sizedPage = <Row>({ data, perPage }: SizedPage<Row>, page: number) =>
  openEndedPage(data, page, perPage ? Number(perPage) : Number.POSITIVE_INFINITY);

const readLevel = (level: TieredLoyaltyLevel): TieredLoyaltyLevel => ({
  ...level,
  order: Number(level.order),
  completed: isOn(level.completed),
  current: isOn(level.current),
  name: textOf(level.name),
  spent: numberOf(level.spent || 0),
  goal: numberOf(level.goal || 0),
  prizes: listOf(level.prizes),
});

const readCampaign = (campaign: TieredLoyalty): TieredLoyalty => ({
  ...campaign,
  name: textOf(campaign.name),
  business: { name: textOf(campaign.business?.name) },
  current_level_order: Number(campaign.current_level_order),
  levels: listOf(campaign.levels).map(readLevel),
});

export const getLoyaltyData = defineOperation({
  type: 'GET_TIERED_LOYALTIES',
  request: (appId: number | undefined, page: number, token: Token) =>
    api.get(path`/api/rewards/loyalties/tiered`, token, { app_id: appId || AppConfig.APP_ID, page }),
  pick: (body: { data: SizedPage<TieredLoyalty> }, _appId, page) => {
    const { rows, next } = sizedPage(body.data, page);
    return { rows: rows.map(readCampaign), next };
  },
});

export const getCampaignDetails = defineOperation({
  type: 'GET_TIERED_LOYALTY',
  request: (id: Id, token: Token) => api.get(path`/api/rewards/loyalties/tiered/${id}`, token),
  pick: (body: { data: TieredLoyalty }) => readCampaign(body.data),
});

export const getLoyaltyHistory = defineOperation({
  type: 'GET_TIERED_LOYALTY_TRANSACTIONS',
  request: (id: Id, page: number, token: Token) =>
    api.get(path`/api/rewards/loyalties/tiered/${id}/transactions`, token, { page }),
  pick: (body: { data: SizedPage<TieredLoyaltyTransaction> }, _id, page) => {
    // If the user has spent nothing yet, the list may be missing.
    const { rows, next } = sizedPage({ ...body.data, data: listOf(body.data.data) }, page);
    return {
      next,
      rows: rows.map(({ business, amount, description, created_at }, place) => ({
        // The platform sends no id.
        id: `${page} ${place}`,
        business: { name: textOf(business?.name) },
        amount: priceOf(amount),
        description: textOf(description),
        created_at: textOf(created_at),
      })),
    };
  },
});
