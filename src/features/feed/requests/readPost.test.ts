import { expect, test } from 'vitest';
import { readPost } from './readPost';

const postWith = (data: object) => readPost({ id: '7', type: 'POST', data });

test('reads a post with missing fields, and with numbers and flags written as texts', () => {
  expect(postWith({})).toMatchObject({
    id: 7,
    data: { title: '', categories: [], media: [], querlsSum: 0, hasQuerld: false, survey: undefined },
  });
  const survey = { id: 'summer-26', rewardAmount: '25', questions: null };
  const { data } = postWith({ chatChannelId: 'c5', hasSurvey: '1', survey, hasQuerld: 1, commentsSum: '2' });
  expect(data).toMatchObject({
    chatChannelId: 'c5',
    hasQuerld: true,
    commentsSum: 2,
    survey: { id: 'summer-26', buttonName: 'Take Survey', rewardAmount: '25', questions: [] },
  });
  expect(postWith({ hasSurvey: 0, survey }).data.survey).toBeUndefined();
});
