import { instantText } from '@/core/dates/instants';
import { untilItComes } from '@/core/reading/untilItComes';
import { readAs } from '@/core/replies/readAs';
import { orFound } from '@/core/requests/orFound';
import { path } from '@/core/requests/path';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _delete, _get, _post, _put, type Reply } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { holds, type Only } from '@/core/values';
import { geocodeAddress } from '@/modules/selectors/places/service';

import { type AddressEntry, entriesReply, entryReply, writtenReply } from './replies';
import { AddressBook } from './slice';

const ENDPOINTS = {
  book: '/addressbook',
  entry: (id: string) => path`/addressbook/${id}`,
};

const run = operationsOf('AddressBookService');

/** A field that was emptied is null: left out, the old one would stay. */
type WrittenEntry = { [Name in Exclude<keyof AddressEntry, '_id'>]?: AddressEntry[Name] | null };

/** The places that the patient has saved. */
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

  createEntry: <Given extends WrittenEntry>(entry: Only<WrittenEntry, Given>) =>
    run('createEntry', () => {
      const { list } = store.getState().AddressBook.entriesInfo;
      return orShown(
        () => _post(ENDPOINTS.book, undefined, entry),
        (book) => book.find((one) => !list.includes(one._id) && holds(one, entry)),
      );
    }),

  updateEntry: <Given extends WrittenEntry>(id: string, entry: Only<WrittenEntry, Given>) =>
    run('updateEntry', () =>
      orShown(
        () => _put(ENDPOINTS.entry(id), undefined, entry),
        (book) => book.find((one) => one._id === id && holds(one, entry)),
      ),
    ),

  deleteEntry: (id: string) =>
    run('deleteEntry', async () => {
      await orShown(
        () => _delete(ENDPOINTS.entry(id)),
        (book) => (book.some(({ _id }) => _id === id) ? undefined : {}),
      );
    }),

  geocodeAddress,
};

/** What was written. Where the answer is lost, the fetched book may show it. */
const orShown = (send: () => Promise<Reply>, find: (book: AddressEntry[]) => Partial<AddressEntry> | undefined) =>
  orFound(
    () => send().then(afterWrite),
    async () => {
      const found = find(await AddressBookService.getAllEntries());
      return found && { ...found, result: 1 };
    },
  );

/** The write has succeeded, whatever becomes of the fetch behind it. An order goes where the book says. */
function afterWrite(reply: Reply) {
  const written = readAs(writtenReply)(reply);
  untilItComes(AddressBookService.getAllEntries).catch(() => {});
  return written;
}
