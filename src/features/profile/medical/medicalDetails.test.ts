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
  ['of somebody known to have no allergies', { allergies: null }, true],
  ['whose allergies nobody was asked for', { allergies: '' }, false],
  ['without a blood type', { blood_type: '' }, false],
  ['without a provider', { provider: null }, false],
])('details %s can be saved: %s', (_, change, canSave) => {
  expect(toUpdate({ ...info, ...change }) !== undefined).toBe(canSave);
});

test.each([
  ['as long as nothing is kept', '00', { provider: null }],
  ['once it was emptied and saved', '', {}],
])('the dependent code %s is %j', (_, code, change) => {
  expect(toForm({ ...info, ...change }, null).dependent_code).toBe(code);
});
