import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { AddressEntry } from './replies';

export type AddressBookState = {
  /** The ids in the order in which they are shown. */
  entriesInfo: { list: string[]; lastUpdated: string };
  entryObjects: Record<string, AddressEntry>;
  /** As of the last fetch of the whole book. */
  defaultAddress?: { pharmacy?: AddressEntry; homeservice?: AddressEntry };
};

const initialState: AddressBookState = {
  entriesInfo: { list: [], lastUpdated: '' },
  entryObjects: {},
};

export const AddressBook = {
  saveEntries: (payload: { data: AddressEntry[]; lastUpdated: string }) =>
    ({ type: 'AddressBook/SaveEntries', payload }) as const,
  updateEntry: (payload: AddressEntry) => ({ type: 'AddressBook/UpdateEntry', payload }) as const,
};

export const addressBookReducer = reducerOf<AddressBookState, ActionsOf<typeof AddressBook>>(initialState, {
  'AddressBook/SaveEntries': (_, { payload: { data, lastUpdated } }) => ({
    entriesInfo: { list: data.map(({ _id }) => _id), lastUpdated },
    entryObjects: Object.fromEntries(data.map((entry) => [entry._id, entry])),
    defaultAddress: {
      pharmacy: data.find((entry) => entry.defaultPharmacy),
      homeservice: data.find((entry) => entry.defaultHomeservice),
    },
  }),
  'AddressBook/UpdateEntry': (state, { payload: entry }) => {
    const { list, lastUpdated } = state.entriesInfo;
    return {
      ...state,
      entriesInfo: {
        list: list.includes(entry._id) ? list : [...list, entry._id],
        lastUpdated: entry.lastUpdated ?? lastUpdated,
      },
      entryObjects: { ...state.entryObjects, [entry._id]: entry },
    };
  },
});
