import { api, type Token } from '#/core/api';
import { defineOperation } from '#/core/operation';
import { wholeList } from '#/core/page';
import { path } from '#/core/path';
import { numberOf, textOf } from '#/core/read';
import type { NextOfKin, NextOfKinEntry } from '../records';

const readNextOfKin = (record: NextOfKin): NextOfKin => ({
  ...record,
  id: numberOf(record.id),
  name: textOf(record.name),
  relationship: textOf(record.relationship),
  contact_number: textOf(record.contact_number),
});

export const getNextOfKin = defineOperation({
  type: 'GET_NEXT_OF_KIN',
  request: (token: Token) => api.get(path`/api/user/kin/getall`, token),
  pick: ({ obj }: { obj: NextOfKin[] | null }) => wholeList(obj ?? []).rows.map(readNextOfKin),
  emptyText: 'There was an error when getting next of kin',
});

export const addNextOfKin = defineOperation({
  type: 'ADD_NEXT_OF_KIN',
  request: (entry: NextOfKinEntry, token: Token) => api.post(path`/api/user/kin/add`, token, { ...entry }),
  pick: ({ obj }: { obj: NextOfKin }) => readNextOfKin(obj),
  notice: 'alert',
});

export const editNextOfKin = defineOperation({
  type: 'EDIT_NEXT_OF_KIN',
  request: (entry: NextOfKinEntry, id: number, token: Token) =>
    api.patch(path`/api/user/kin/update/${id}`, token, { ...entry }),
  // What was sent is what is kept, whatever the answer repeats of it.
  pick: ({ obj }: { obj?: NextOfKin }, entry, id) => readNextOfKin({ ...obj, ...entry, id }),
  notice: 'alert',
});

export const removeNextOfKin = defineOperation({
  type: 'REMOVE_NEXT_OF_KIN',
  request: (id: number, token: Token) => api.del(path`/api/user/kin/remove/${id}`, token),
  pick: () => true,
  notice: 'alert',
});

/** What both slices that follow these requests keep of them. */
export interface NextOfKinState {
  isGetNextOfKinLoading: boolean;
  nextOfKinList: NextOfKin[] | null;
  isAddNextOfKinLoading: boolean;
  addNextOfKinSuccess: NextOfKin | null;
  addNextOfKinError: string | null;
  isEditNextOfKinLoading: boolean;
  editNextofKinSuccess: NextOfKin | null;
  editNextofKinError: string | null;
  isRemoveNextOfKinLoading: boolean;
  removeNextofKinSuccess: boolean | null;
  removeNextofKinError: string | null;
}

export const noNextOfKin: NextOfKinState = {
  isGetNextOfKinLoading: false,
  nextOfKinList: null,
  isAddNextOfKinLoading: false,
  addNextOfKinSuccess: null,
  addNextOfKinError: null,
  isEditNextOfKinLoading: false,
  editNextofKinSuccess: null,
  editNextofKinError: null,
  isRemoveNextOfKinLoading: false,
  removeNextofKinSuccess: null,
  removeNextofKinError: null,
};

/** The fields of each submission, for `asyncFields`. */
export const nextOfKinFields = {
  add: {
    loading: 'isAddNextOfKinLoading',
    error: 'addNextOfKinError',
    result: 'addNextOfKinSuccess',
    start: { addNextOfKinSuccess: null },
  },
  edit: {
    loading: 'isEditNextOfKinLoading',
    error: 'editNextofKinError',
    result: 'editNextofKinSuccess',
    start: { editNextofKinSuccess: null },
  },
  remove: {
    loading: 'isRemoveNextOfKinLoading',
    error: 'removeNextofKinError',
    result: 'removeNextofKinSuccess',
    start: { removeNextofKinSuccess: null },
  },
} as const;
