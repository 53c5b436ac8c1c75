import { expect, test } from 'vitest';
import type { MedicalAidInfo } from '../records';
import { toForm, toUpdate } from './medicalDetails';

const info: MedicalAidInfo = {
  provider: { id: 5, name: 'Nammed', image_name: 'nammed' },
  number: '4711',
  dependent_code: '',
  doctor_name: 'Dr. Iipinge',
  doctor_contact_number: '061223344',
  blood_type: 'O+',
  allergies: 'Nuts',
};

test.each([
  ['without a dependent code', {}, true],
  ['with the answer that there are no allergies', { allergies: null }, true],
  ['without an answer about allergies', { allergies: '' }, false],
  ['without a blood type', { blood_type: '' }, false],
  ['without a provider', { provider: null }, false],
])('details %s can be saved: %s', (_, change, canSave) => {
  expect(toUpdate({ ...info, ...change }) !== undefined).toBe(canSave);
});

test.each([
  ['before the first save', '00', { provider: null }],
  ['after it was saved empty', '', {}],
])('the dependent code %s is %j', (_, code, change) => {
  expect(toForm({ ...info, ...change }, null).dependent_code).toBe(code);
});
