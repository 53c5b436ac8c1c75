import { expect, test } from 'vitest';
import { readAppointment } from './readRecords';

test('what is damaged inside an appointment is missing from it alone, and never taken for empty', () => {
  const appointment = {
    id: 1,
    doctor_user_id: 2,
    prescription: '[{"medication":"Gin',
    doctor_images: '["a"]',
  };
  expect(readAppointment(appointment)).toMatchObject({
    id: 1,
    prescription: null,
    appointment_images: [],
    doctor_images: ['a'],
  });
});
