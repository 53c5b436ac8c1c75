import type { MedicalHistoryField } from './records';

/** Maps questions to answers. Questions are free texts of the service and may contain any character. */
export type Answers = ReadonlyMap<string, string | null | undefined>;

export const answersOf = (fields: MedicalHistoryField[]): Answers =>
  new Map(fields.map(({ name, answer }) => [name, answer]));

/** Fills in the answers to existing questions and ignores all others. */
export const withAnswers = (fields: MedicalHistoryField[], answers: Answers): MedicalHistoryField[] =>
  fields.map(field => (answers.has(field.name) ? { ...field, answer: answers.get(field.name) } : field));

/** The answers in the service's format. Placeholders aren't sent back. */
export const writeHistory = (fields: MedicalHistoryField[]): string =>
  JSON.stringify(fields.map(({ name, required, type, answer }) => ({ name, required, type, answer })));
