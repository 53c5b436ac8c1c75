import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { writeHistory } from '../medicalHistory';
import { readHistory, readPaymentMethod } from '../readRecords';
import type { Id, MedicalHistoryField } from '../records';
import { service } from './service';

export const getMedicalHistory = defineOperation({
  type: 'CAREVIA/GET_MEDICAL_HISTORY',
  request: (userId: Id) => service.get(path`/users/${userId}/patient`),
  // A patient without any answers may have no record yet; an answer without data is none.
  pick: ({ data }) => {
    if (data === undefined) throw new TypeError('There is no record');
    return readHistory(data?.medical_history);
  },
  emptyText: 'There was an error when getting medical history',
});

export const updateMedicalHistory = defineOperation({
  type: 'CAREVIA/UPDATE_MEDICAL_HISTORY',
  request: (userId: Id, fields: MedicalHistoryField[]) =>
    service.put(path`/users/${userId}/patient`, { medical_history: writeHistory(fields) }),
  pick: () => true,
  emptyText: 'There was an error when updating medical history',
  notice: 'reason',
});

export const getPaymentMethods = defineOperation({
  type: 'CAREVIA/GET_PAYMENT_METHODS',
  request: () => service.get(path`/paymentmethods`),
  pick: ({ data }) => wholeList(data).rows.map(readPaymentMethod),
});
