import { expect, test } from 'vitest';
import { answersOf, withAnswers, writeHistory } from './medicalHistory';
import { paymentAddress } from './paymentAddress';
import type { Doctor } from './records';

const field = (name: string, answer?: string) => ({
  name,
  required: true,
  type: 'text',
  answer,
  placeholder: 'None',
});

test('an answer belongs to the question with exactly the same text, and changes nothing else in it', () => {
  const asked = [field('Operations (e.g. 2019)', 'None'), field('Allergies?'), field('Smoker?', 'No')];
  const given = answersOf([
    { ...field('Allergies?', 'Nuts'), required: false },
    field('Operations (e.g. 2019)', ''),
    field('Not asked', 'x'),
  ]);
  const history = withAnswers(asked, given);
  expect(history).toEqual([field('Operations (e.g. 2019)', ''), field('Allergies?', 'Nuts'), asked[2]]);
  expect(JSON.parse(writeHistory([field('Allergies?')]))).toEqual([
    { name: 'Allergies?', required: true, type: 'text' },
  ]);
});

test('special characters in the entries are escaped in the payment address', () => {
  const doctor = { doctor_user_id: 7, price: '450.00', currency: 'ZAR' } as Doctor;
  const booking = {
    doctor,
    date: '2026-03-10',
    time: '09:30',
    patientName: 'Ann & Co',
    comment: 'a#b=c+d é',
  };
  const address = paymentAddress({ image_url: '', new_redirect_url: 'https://pay.example/x' }, booking, 3);
  expect([...new URL(address).searchParams]).toEqual([
    ['patient_user_id', '3'],
    ['doctor_user_id', '7'],
    ['patient_name', 'Ann & Co'],
    ['comments', 'a#b=c+d é'],
    ['appointment_time', '09:30'],
    ['appointment_date', '2026-03-10'],
    ['amount', '450.00'],
    ['currency', 'ZAR'],
  ]);
});
