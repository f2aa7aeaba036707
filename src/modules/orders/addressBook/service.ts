import { toISOString } from '@/core/dates/instants';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { retryOnOutage } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { path } from '@/core/requests/path';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _delete, _get, _post, _put, type ApiResponse } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { type Exact, isMatch } from '@/core/values';
import { geocodeAddress } from '@/modules/selectors/places/service';

import {
  type AddressEntry,
  entriesResponseSchema,
  entryResponseSchema,
  entryResponseSchema as parseEntry,
} from './schemas';
import { AddressBook } from './slice';

const ENDPOINTS = {
  addressBook: '/addressbook',
  entry: (id: string) => path`/addressbook/${id}`,
};

const withErrorReport = createOperationRunner('AddressBookService');
const addressBookFetcher = createFreshFetcher();

/** A cleared field must be null, because the back end keeps the old value of a missing field. */
type EntryFields = { [Name in Exclude<keyof AddressEntry, '_id'>]?: AddressEntry[Name] | null };

export const AddressBookService = {
  getAllEntries: () =>
    withErrorReport('getAllEntries', async () => {
      const fetchEntries = () => _get(ENDPOINTS.addressBook).then(parseAs(entriesResponseSchema));
      const { addresses } = await addressBookFetcher.fetchFresh(fetchEntries);
      store.dispatch(AddressBook.saveEntries({ data: addresses, lastUpdated: toISOString() }));
      return addresses;
    }),

  getEntry: (id: string) =>
    withErrorReport('getEntry', async () => {
      const entry = await _get(ENDPOINTS.entry(id)).then(parseAs(entryResponseSchema));
      store.dispatch(AddressBook.updateEntry(entry));
      return entry;
    }),

  createEntry: <Fields extends EntryFields>(fields: Exact<EntryFields, Fields>) =>
    withErrorReport('createEntry', async () => {
      const { list: previousIDs } = store.getState().AddressBook.entriesInfo;
      const findCreatedEntry = async () => {
        const entries = await AddressBookService.getAllEntries();
        return entries.find((entry) => !previousIDs.includes(entry._id) && isMatch(entry, fields));
      };
      const sendEntry = () =>
        waitForSuccess(_post(ENDPOINTS.addressBook, undefined, fields)).then(parseAs(entryResponseSchema));
      // The back end can report a success without returning the entry. `parseAs` rejects such a response, so look for
      // the entry after any failure.
      const response = await checkOutcomeOnFailure(sendEntry, findCreatedEntry, { checkAfter: 'any failure' });
      // Fill fields that the response lacks.
      const createdEntry = { ...applyChanges(response._id, fields), ...response };
      updateStore(AddressBook.updateEntry(createdEntry));
      return createdEntry;
    }),

  updateEntry: <Fields extends EntryFields>(id: string, changes: Exact<EntryFields, Fields>) =>
    withErrorReport('updateEntry', async () => {
      const findUpdatedEntry = async () => {
        const entries = await AddressBookService.getAllEntries();
        return entries.find((entry) => entry._id === id && isMatch(entry, changes));
      };
      const sendChanges = () => waitForSuccess(_put(ENDPOINTS.entry(id), undefined, changes));
      await checkOutcomeOnFailure<unknown>(sendChanges, findUpdatedEntry);
      const updatedEntry = applyChanges(id, changes);
      updateStore(AddressBook.updateEntry(updatedEntry));
      return updatedEntry;
    }),

  deleteEntry: (id: string) =>
    withErrorReport('deleteEntry', async () => {
      const checkIfDeleted = async () => {
        const entries = await AddressBookService.getAllEntries();
        return entries.every(({ _id }) => _id !== id);
      };
      const sendDeletion = () => waitForSuccess(_delete(ENDPOINTS.entry(id)));
      await checkOutcomeOnFailure<unknown>(sendDeletion, checkIfDeleted);
      updateStore(AddressBook.deleteEntry(id));
    }),

  geocodeAddress,
};

/** Rejects if the back end hasn't saved the data. */
async function waitForSuccess(writeRequest: Promise<ApiResponse>): Promise<ApiResponse> {
  // Repeat pending fetches, because their responses can lack this change.
  const response = await writeRequest.finally(addressBookFetcher.repeatPendingFetches);
  parseAs(successResponseSchema)(response);
  return response;
}

function applyChanges(id: string, changes: EntryFields): AddressEntry {
  const previousEntry = store.getState().AddressBook.entryObjects[id];
  // `parseEntry` removes cleared fields, which are null in `changes`.
  const entry = parseEntry({ ...previousEntry, ...changes, _id: id }) ?? { _id: id };
  // A pharmacist has to confirm each new pin on the map.
  const isSamePin = isMatch(previousEntry?.pin, entry.pin);
  return { ...entry, confirmed: !!entry.confirmed && isSamePin };
}

/**
 * Updates the store immediately, because the next order gets its delivery address from there. Then fetches all entries,
 * because the back end can change other entries, too.
 */
function updateStore(action: ReturnType<(typeof AddressBook)['updateEntry' | 'deleteEntry']>) {
  store.dispatch(action);
  retryOnOutage(AddressBookService.getAllEntries).catch(() => {});
}
