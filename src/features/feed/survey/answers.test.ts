import { expect, test } from 'vitest';
import { surveys } from '../../../../local-platform/features/feed/surveys';
import type { FeedSurvey, SurveyQuestion } from '../records';
import { type Answers, choose, fieldsOf, isComplete } from './answers';

const survey = surveys[1] as FeedSurvey;
const file = (name: string) => ({ uri: `file:${name}`, name, type: 'image/jpeg', size: 1 });

const all: Answers = {
  texts: { 6021: 'Sossusvlei', 6022: '', 6023: '4' },
  chosen: { 6024: [2], 6025: [3, 1] },
  files: { 6026: [file('a'), file('b')], 6027: [file('c')], 6028: [file('d')] },
};

test('a survey is complete once every question has an answer', () => {
  expect(isComplete(survey, all)).toBe(true);
  const missing: Answers[] = [
    { ...all, texts: { ...all.texts, 6021: '' } },
    { ...all, texts: { 6021: 'Sossusvlei', 6023: '4' } },
    { ...all, chosen: { 6024: [2], 6025: [] } },
    { ...all, files: { ...all.files, 6028: [] } },
  ];
  for (const answers of missing) expect(isComplete(survey, answers)).toBe(false);
  const strange = { id: 1, type: 'STARS', question: 'How many?', options: [] };
  expect(isComplete({ ...survey, questions: [strange] }, all)).toBe(false);
  expect(isComplete({ ...survey, questions: [] }, all)).toBe(false);
});

test('a question allows one choice or several, and a second tap removes a choice', () => {
  const [one, several] = survey.questions.slice(3) as [SurveyQuestion, SurveyQuestion];
  expect(choose(one, [1], 2)).toEqual([2]);
  expect(choose(one, [2], 2)).toEqual([]);
  expect(choose(several, [1], 2)).toEqual([1, 2]);
  expect(choose(several, [1, 2], 1)).toEqual([2]);
});

test('sends chosen options in the order of the question, and only the first of several files', async () => {
  const fields = await fieldsOf(survey, all, async uri => `content of ${uri}`);
  expect(Object.entries(fields)).toEqual([
    ['answers[0][id]', 6021],
    ['answers[0][answer]', 'Sossusvlei'],
    ['answers[1][id]', 6022],
    ['answers[1][answer]', ''],
    ['answers[2][id]', 6023],
    ['answers[2][answer]', '4'],
    ['answers[3][id]', 6024],
    ['answers[3][answer]', 2],
    ['answers[4][id]', 6025],
    ['answers[4][answer][0]', 1],
    ['answers[4][answer][1]', 3],
    ['answers[5][id]', 6026],
    ['answers[5][answer]', 'content of file:a'],
    ['answers[6][id]', 6027],
    ['answers[6][answer]', 'content of file:c'],
    ['answers[7][id]', 6028],
    ['answers[7][answer]', 'content of file:d'],
  ]);
});
