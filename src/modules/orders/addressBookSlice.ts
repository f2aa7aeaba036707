import { reducerOf } from '@/core/store/reducerOf';

export type AddressBookState = {
  entriesInfo: { list: string[]; lastUpdated: string };
  entryObjects: Record<string, unknown>;
  defaultAddress?: { pharmacy?: unknown; homeservice?: unknown };
};

const initialState: AddressBookState = {
  entriesInfo: { list: [], lastUpdated: '' },
  entryObjects: {},
};

export const AddressBook = {};

export const addressBookReducer = reducerOf<AddressBookState, never>(initialState, {});
