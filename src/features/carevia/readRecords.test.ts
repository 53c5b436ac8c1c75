import { expect, test } from 'vitest';
import { readAppointment, readDoctor, readDoctorDetail, readScheduledDoctor } from './readRecords';

test('a damaged list in an appointment becomes null, not empty, and the rest stays readable', () => {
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

test('a damaged weekly schedule only breaks its editor', () => {
  const detail = { is_verified: 1, schedules: '{"0":' };
  expect(readDoctorDetail(detail)?.is_verified).toBe(true);
  expect(() => readScheduledDoctor(detail)).toThrow();
});

test('if the service sends no formatted price, the price is shown with its currency', () => {
  const doctor = { id: 1, doctor_user_id: '2', price: 450, currency: 'ZAR' };
  expect(readDoctor(doctor).formattedPrice).toBe('ZAR 450');
  expect(readDoctor({ ...doctor, formattedPrice: 'R 450.00' }).formattedPrice).toBe('R 450.00');
});
