import type { PickedFile } from '#/device/media';
import type { FeedSurvey, SurveyQuestion } from '../records';

type Id = number | string;

/** What answers a question, by where it is kept. */
export interface Answer {
  texts: string;
  files: PickedFile[];
  chosen: Id[];
}

/** What the user has entered so far, by the ids of the questions. */
export type Answers = { [Key in keyof Answer]: Record<Id, Answer[Key]> };

const kinds: Record<string, 'text' | 'file'> = {
  TEXT: 'text',
  EMAIL: 'text',
  NUMBER: 'text',
  FILE: 'file',
  IMAGE: 'file',
  VIDEO: 'file',
};

/** How a question is answered; one of a kind that isn't known can't be. */
export const kindOf = ({ type, options }: SurveyQuestion): 'text' | 'file' | 'choice' | undefined =>
  options.length && type !== 'TEXT' ? 'choice' : kinds[type];

/** Where only one can be chosen, another takes its place. A second tap takes a choice back. */
export function choose({ type }: SurveyQuestion, chosen: Id[], option: Id): Id[] {
  if (chosen.includes(option)) return chosen.filter(id => id !== option);
  return type === 'MULTISELECT' ? [...chosen, option] : [option];
}

function isAnswered(question: SurveyQuestion, { texts, files, chosen }: Answers): boolean {
  const { id, type } = question;
  switch (kindOf(question)) {
    case 'text':
      // An address or a number that was emptied again is an answer too.
      return type === 'TEXT' ? Boolean(texts[id]) : texts[id] !== undefined;
    case 'file':
      return Boolean(files[id]?.length);
    case 'choice':
      return Boolean(chosen[id]?.length);
    default:
      return false;
  }
}

export const isComplete = ({ questions }: FeedSurvey, answers: Answers): boolean =>
  questions.length > 0 && questions.every(question => isAnswered(question, answers));

/** The fields of the form that goes to the platform. Of a question's files the first is sent, read by `read`. */
export async function fieldsOf(
  { questions }: FeedSurvey,
  { texts, files, chosen }: Answers,
  read: (uri: string) => Promise<string>,
): Promise<Record<string, Id>> {
  const fields: Record<string, Id> = {};
  for (const [index, question] of questions.entries()) {
    const { id } = question;
    const answer = `answers[${index}][answer]`;
    const options = question.options.map(option => option.id).filter(option => chosen[id]?.includes(option));
    const [file] = files[id] ?? [];
    fields[`answers[${index}][id]`] = id;
    if (options.length > 1)
      for (const [place, option] of options.entries()) fields[`${answer}[${place}]`] = option;
    else fields[answer] = options[0] ?? (file ? await read(file.uri) : (texts[id] ?? ''));
  }
  return fields;
}
