import { expect, test } from 'vitest';
import { readAppointment, readDoctor, readDoctorDetail, readScheduledDoctor } from './readRecords';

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

test('a damaged week keeps a consultant from editing it, and from nothing else', () => {
  const detail = { is_verified: 1, schedules: '{"0":' };
  expect(readDoctorDetail(detail)?.is_verified).toBe(true);
  expect(() => readScheduledDoctor(detail)).toThrow();
});

test('a fee that comes without its text is told all the same', () => {
  const doctor = { id: 1, doctor_user_id: '2', price: 450, currency: 'ZAR' };
  expect(readDoctor(doctor).formattedPrice).toBe('ZAR 450');
  expect(readDoctor({ ...doctor, formattedPrice: 'R 450.00' }).formattedPrice).toBe('R 450.00');
});
