import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { numberOf, textOf } from '#/core/platform/read';
import type { NextOfKin, NextOfKinEntry } from '../records';

const readNextOfKin = (record: NextOfKin): NextOfKin => ({
  ...record,
  id: numberOf(record.id),
  name: textOf(record.name),
  relationship: textOf(record.relationship),
  contact_number: textOf(record.contact_number),
  cellphone_country_code: textOf(record.cellphone_country_code),
});

export const getNextOfKin = defineOperation({
  type: 'GET_NEXT_OF_KIN',
  request: (token: Token) => api.get(path`/api/user/kin/getall`, token),
  pick: ({ obj }: { obj: NextOfKin[] | null }) => wholeList(obj ?? []).rows.map(readNextOfKin),
  emptyText: 'There was an error when getting next of kin',
});

export const addNextOfKin = defineOperation({
  type: 'ADD_NEXT_OF_KIN',
  request: (entry: NextOfKinEntry, token: Token) => api.post(path`/api/user/kin/add`, token, entry),
  // A successful response may have no id. The new friend then appears when the list reloads.
  pick: ({ obj }: { obj?: NextOfKin | null }, entry) =>
    obj?.id ? readNextOfKin({ ...entry, ...obj }) : null,
  changes: ['friends'],
  notice: 'alert',
});

export const editNextOfKin = defineOperation({
  type: 'EDIT_NEXT_OF_KIN',
  request: (entry: NextOfKinEntry, id: number, token: Token) =>
    api.patch(path`/api/user/kin/update/${id}`, token, entry),
  // The platform stores what was sent, even if the response repeats older values.
  pick: ({ obj }: { obj?: NextOfKin }, entry, id) => readNextOfKin({ ...obj, ...entry, id }),
  changes: ['friends'],
  notice: 'alert',
});

export const removeNextOfKin = defineOperation({
  type: 'REMOVE_NEXT_OF_KIN',
  request: (id: number, token: Token) => api.del(path`/api/user/kin/remove/${id}`, token),
  pick: () => true,
  changes: ['friends'],
  isDone: (id, token) => async () => {
    const kept = await getNextOfKin.ask(token);
    return kept.kind === 'ok' && !kept.data.some(friend => friend.id === id);
  },
  notice: 'alert',
});

/** The state fields of each request, for the two slices that follow them. */
export const nextOfKinFields = {
  add: {
    loading: 'isAddNextOfKinLoading',
    error: 'addNextOfKinError',
    result: 'addNextOfKinSuccess',
    startsEmpty: true,
  },
  edit: {
    loading: 'isEditNextOfKinLoading',
    error: 'editNextofKinError',
    result: 'editNextofKinSuccess',
    startsEmpty: true,
  },
  remove: {
    loading: 'isRemoveNextOfKinLoading',
    error: 'removeNextofKinError',
    result: 'removeNextofKinSuccess',
    startsEmpty: true,
  },
} as const;
