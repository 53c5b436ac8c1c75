import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { type Path, path } from '#/core/platform/path';
import { writeHistory } from '../medicalHistory';
import { readHistory, readPaymentMethod } from '../readRecords';
import type { Id, MedicalHistoryField } from '../records';
import { checkStored } from './checkStored';
import { service } from './service';

const recordOf = (userId: Id): Path => path`/users/${userId}/patient`;

export const getMedicalHistory = defineOperation({
  type: 'CAREVIA/GET_MEDICAL_HISTORY',
  request: (userId: Id) => service.get(recordOf(userId)),
  // `data` may be null for a patient without any answers. If it is missing, the response is invalid.
  pick: ({ data }) => {
    if (data === undefined) throw new TypeError('There is no record');
    return readHistory(data?.medical_history);
  },
  emptyText: 'There was an error when getting medical history',
});

export const updateMedicalHistory = defineOperation({
  type: 'CAREVIA/UPDATE_MEDICAL_HISTORY',
  request: (userId: Id, fields: MedicalHistoryField[]) =>
    service.put(recordOf(userId), { medical_history: writeHistory(fields) }),
  pick: () => true,
  isDone: (userId, fields) =>
    checkStored(
      recordOf(userId),
      data => writeHistory(readHistory(data.medical_history)) === writeHistory(fields),
    ),
  emptyText: 'There was an error when updating medical history',
  notice: 'reason',
});

export const getPaymentMethods = defineOperation({
  type: 'CAREVIA/GET_PAYMENT_METHODS',
  request: () => service.get(path`/paymentmethods`),
  pick: ({ data }) => wholeList(data).rows.map(readPaymentMethod),
});
