import type { MedicalHistoryField } from './records';

/** By question: texts of the service, which may hold dots and whatever else. */
export type Answers = ReadonlyMap<string, string | null | undefined>;

export const answersOf = (fields: MedicalHistoryField[]): Answers =>
  new Map(fields.map(({ name, answer }) => [name, answer]));

/** The questions stay as they are, whatever comes along with the answers. */
export const withAnswers = (fields: MedicalHistoryField[], answers: Answers): MedicalHistoryField[] =>
  fields.map(field => (answers.has(field.name) ? { ...field, answer: answers.get(field.name) } : field));

/** Hints belong to the service and aren't sent back. */
export const writeHistory = (fields: MedicalHistoryField[]): string =>
  JSON.stringify(fields.map(({ name, required, type, answer }) => ({ name, required, type, answer })));
