import { defineOperation } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { textOf } from '#/core/platform/read';
import type { ApiResponse } from '#/core/platform/records';

/** Sends the answers to a survey, for which the platform pays coins. */
export const answerSurvey = defineOperation({
  type: 'ANSWER_SURVEY',
  request: (surveyId: number | string, answers: Record<string, number | string>, token: Token) =>
    api.postForm(path`/api/marketplacefeed/survey/${surveyId}/answers`, token, answers),
  pick: (body: ApiResponse) => textOf(body.message),
  changes: ['balance', 'history'],
  unauthorized: 'refuse',
  // After a lost response the coins may have been paid, so the caller tells the user.
  notice: ({ kind, message }) => {
    if (kind === 'refused') notify.toast(message);
  },
});
