import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { AddressEntry } from './schemas';

export type AddressBookState = {
  /** `list` contains the ids of the entries in display order. */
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

export const getAddressEntries = ({ entriesInfo, entryObjects }: AddressBookState): AddressEntry[] =>
  entriesInfo.list.map((id) => entryObjects[id]).filter((entry) => !!entry);

const createState = (entries: AddressEntry[], lastUpdated: string): AddressBookState => ({
  entriesInfo: { list: entries.map(({ _id }) => _id), lastUpdated },
  entryObjects: Object.fromEntries(entries.map((entry) => [entry._id, entry])),
  defaultAddress: {
    pharmacy: entries.find((entry) => entry.defaultPharmacy),
    homeservice: entries.find((entry) => entry.defaultHomeservice),
  },
});

/** Each service has only one default address, so a new default replaces the previous default. */
const removeReplacedDefaults = (otherEntry: AddressEntry, updatedEntry: AddressEntry): AddressEntry => ({
  ...otherEntry,
  defaultPharmacy: !updatedEntry.defaultPharmacy && otherEntry.defaultPharmacy,
  defaultHomeservice: !updatedEntry.defaultHomeservice && otherEntry.defaultHomeservice,
});

export const addressBookReducer = createReducer<AddressBookState, ActionsOf<typeof AddressBook>>(initialState, {
  'AddressBook/SaveEntries': (_, { payload: { data, lastUpdated } }) => createState(data, lastUpdated),
  'AddressBook/UpdateEntry': (state, { payload: updatedEntry }) => {
    const isNewEntry = !Object.hasOwn(state.entryObjects, updatedEntry._id);
    const entries = getAddressEntries(state).map((entry) =>
      entry._id === updatedEntry._id ? updatedEntry : removeReplacedDefaults(entry, updatedEntry),
    );
    const lastUpdated = updatedEntry.lastUpdated ?? state.entriesInfo.lastUpdated;
    return createState(isNewEntry ? [...entries, updatedEntry] : entries, lastUpdated);
  },
  'AddressBook/DeleteEntry': (state, { payload: id }) => {
    const entries = getAddressEntries(state).filter(({ _id }) => _id !== id);
    return createState(entries, state.entriesInfo.lastUpdated);
  },
});
