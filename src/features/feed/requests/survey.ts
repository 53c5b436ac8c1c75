import { api, type Token } from '#/core/api';
import { notify } from '#/core/notify';
import { defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { textOf } from '#/core/read';
import type { ApiResponse } from '#/core/records';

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
