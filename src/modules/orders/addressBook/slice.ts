import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { AddressEntry } from './replies';

export type AddressBookState = {
  /** The ids in the order in which they are shown. */
  entriesInfo: { list: string[]; lastUpdated: string };
  entryObjects: Record<string, AddressEntry>;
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
  deleteEntry: (id: string) => ({ type: 'AddressBook/DeleteEntry', payload: id }) as const,
};

export const entriesOf = ({ entriesInfo, entryObjects }: AddressBookState): AddressEntry[] =>
  entriesInfo.list.flatMap((id) => entryObjects[id] ?? []);

const bookOf = (entries: AddressEntry[], lastUpdated: string): AddressBookState => ({
  entriesInfo: { list: entries.map(({ _id }) => _id), lastUpdated },
  entryObjects: Object.fromEntries(entries.map((entry) => [entry._id, entry])),
  defaultAddress: {
    pharmacy: entries.find((entry) => entry.defaultPharmacy),
    homeservice: entries.find((entry) => entry.defaultHomeservice),
  },
});

/** Each service has one default at most. */
const besides = (newer: AddressEntry, entry: AddressEntry): AddressEntry => ({
  ...entry,
  defaultPharmacy: !newer.defaultPharmacy && entry.defaultPharmacy,
  defaultHomeservice: !newer.defaultHomeservice && entry.defaultHomeservice,
});

export const addressBookReducer = reducerOf<AddressBookState, ActionsOf<typeof AddressBook>>(initialState, {
  'AddressBook/SaveEntries': (_, { payload: { data, lastUpdated } }) => bookOf(data, lastUpdated),
  'AddressBook/UpdateEntry': (state, { payload: entry }) => {
    const isKnown = Object.hasOwn(state.entryObjects, entry._id);
    const entries = entriesOf(state).map((one) => (one._id === entry._id ? entry : besides(entry, one)));
    return bookOf(isKnown ? entries : [...entries, entry], entry.lastUpdated ?? state.entriesInfo.lastUpdated);
  },
  'AddressBook/DeleteEntry': (state, { payload: id }) =>
    bookOf(
      entriesOf(state).filter(({ _id }) => _id !== id),
      state.entriesInfo.lastUpdated,
    ),
});
