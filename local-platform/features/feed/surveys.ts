/*
 * Holds the three sample surveys that seedPosts attaches to posts by their place in the list, so
 * their order matters and a new one belongs at the end. The helpers question and choices turn
 * short argument lists into the nested records, which are built once when the module loads.
 */
import type { FeedSurvey } from '#/features/feed/records';
import { address } from '../../responses';

/**
 * Ids start at 1 within each question: Rye is 1, Sunflower 2 and White rolls 3. Reordering the
 * names changes which id stands for which answer.
 */
const choices = (...names: string[]) => names.map((name, index) => ({ id: index + 1, name }));

/**
 * A question without choices, such as a TEXT one, gets an empty options array, not a missing
 * field.
 */
const question = (id: number, type: string, text: string, ...options: string[]) => ({
  id,
  type,
  question: text,
  options: choices(...options),
});

/** A poll, and surveys with every type of question. */
export const surveys: FeedSurvey[] = [
  {
    id: 601,
    name: 'Which bread shall we bake on Sundays?',
    buttonName: 'Take Poll',
    surveyType: 'Poll',
    surveyImageUrl: address('/cdn/image/upload/v1/food-breads'),
    rewardAmount: 5,
    premiumRewardAmount: 10,
    questions: [
      question(6011, 'SINGLESELECT', 'Which one would you come for?', 'Rye', 'Sunflower', 'White rolls'),
    ],
  },
  {
    id: 602,
    name: 'Tell us about your last trip, and help the next travellers on the gravel roads',
    buttonName: 'Take Survey',
    surveyType: 'Survey',
    surveyImageUrl: address('/cdn/image/upload/v1/places-gravel-road'),
    rewardAmount: 25,
    premiumRewardAmount: 10,
    questions: [
      question(6021, 'TEXT', 'Where did you go?'),
      question(6022, 'EMAIL', 'Where may we write to you?'),
      question(6023, 'NUMBER', 'How many days were you away?'),
      question(6024, 'SINGLESELECT', 'How was the road?', 'Good', 'Bumpy', 'What road?'),
      question(6025, 'MULTISELECT', 'What did you see?', 'Elephants', 'Giraffes', 'Lions', 'Dust'),
      question(6026, 'IMAGE', 'Show us your best picture.'),
      question(6027, 'VIDEO', 'And a few seconds of film.'),
      question(6028, 'FILE', 'Attach your route or a bill.'),
    ],
  },
  {
    id: 603,
    name: 'One question about the market',
    buttonName: 'Answer & earn',
    surveyType: 'Question',
    surveyImageUrl: address('/cdn/image/upload/v1/places-market'),
    rewardAmount: 2.5,
    premiumRewardAmount: 2.5,
    questions: [question(6031, 'TEXT', 'What is missing at the market on Saturdays?')],
  },
];
