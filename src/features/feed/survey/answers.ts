import type { PickedFile } from '#/device/media';
import type { FeedSurvey, SurveyQuestion } from '../records';

type Id = number | string;

/** The kinds of answers; a question has one of them. */
export interface Answer {
  texts: string;
  files: PickedFile[];
  chosen: Id[];
}

/** The answers so far: for each kind, by question id. */
export type Answers = { [Key in keyof Answer]: Record<Id, Answer[Key]> };

const kinds: Record<string, 'text' | 'file'> = {
  TEXT: 'text',
  EMAIL: 'text',
  NUMBER: 'text',
  FILE: 'file',
  IMAGE: 'file',
  VIDEO: 'file',
};

/** How a question is answered; undefined for an unknown type, which can't be answered. */
export const kindOf = ({ type, options }: SurveyQuestion): 'text' | 'file' | 'choice' | undefined =>
  options.length && type !== 'TEXT' ? 'choice' : kinds[type];

/** Selects an option, or deselects it on a second tap. In a single choice it replaces the selected one. */
export function choose({ type }: SurveyQuestion, chosen: Id[], option: Id): Id[] {
  if (chosen.includes(option)) return chosen.filter(id => id !== option);
  return type === 'MULTISELECT' ? [...chosen, option] : [option];
}

function isAnswered(question: SurveyQuestion, { texts, files, chosen }: Answers): boolean {
  const { id, type } = question;
  switch (kindOf(question)) {
    case 'text':
      // An e-mail or number field counts as answered once it was edited, even if it is empty again.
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

/** The form fields for the platform. Of each question only the first file is sent, as text from `read`. */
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
