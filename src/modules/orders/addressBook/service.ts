import { instantText } from '@/core/dates/instants';
import { path } from '@/core/requests/path';
import { readAs } from '@/core/requests/readAs';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _delete, _get, _post, _put, type Reply } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { geocodeAddress } from '@/modules/selectors/places/service';

import { type AddressEntry, entriesReply, entryReply, writtenReply } from './replies';
import { AddressBook } from './slice';

const ENDPOINTS = {
  book: '/addressbook',
  entry: (id: string) => path`/addressbook/${id}`,
};

const run = operationsOf('AddressBookService');

/** The places that the patient has saved. A failure rejects without a reason. */
export const AddressBookService = {
  getAllEntries: () =>
    run('getAllEntries', async () => {
      const { addresses } = await _get(ENDPOINTS.book).then(readAs(entriesReply));
      store.dispatch(AddressBook.saveEntries({ data: addresses, lastUpdated: instantText() }));
      return addresses;
    }),

  getEntry: (id: string) =>
    run('getEntry', async () => {
      const entry = await _get(ENDPOINTS.entry(id)).then(readAs(entryReply));
      store.dispatch(AddressBook.updateEntry(entry));
      return entry;
    }),

  createEntry: (entry: Omit<AddressEntry, '_id'>) =>
    run('createEntry', () => _post(ENDPOINTS.book, undefined, asSent(entry)).then(afterWrite)),

  updateEntry: (id: string, entry: Partial<AddressEntry>) =>
    run('updateEntry', () => _put(ENDPOINTS.entry(id), undefined, asSent(entry)).then(afterWrite)),

  deleteEntry: (id: string) =>
    run('deleteEntry', async () => {
      await _delete(ENDPOINTS.entry(id)).then(afterWrite);
    }),

  geocodeAddress,
};

/** A pin that was emptied goes as null: left out, the old one would stay. */
const asSent = (entry: Partial<AddressEntry>) => ('pin' in entry ? { ...entry, pin: entry.pin ?? null } : entry);

/** The write has succeeded, whatever becomes of the fetch behind it. */
function afterWrite(reply: Reply) {
  const written = readAs(writtenReply)(reply);
  AddressBookService.getAllEntries().catch(() => {});
  return written;
}
