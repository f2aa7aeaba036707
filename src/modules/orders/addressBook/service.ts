import { instantText } from '@/core/dates/instants';
import { inStep } from '@/core/reading/inStep';
import { untilItComes } from '@/core/reading/untilItComes';
import { readAs } from '@/core/replies/readAs';
import { doneReply } from '@/core/replies/results';
import { orFound } from '@/core/requests/orFound';
import { path } from '@/core/requests/path';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _delete, _get, _post, _put, type Reply } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { holds, type Only } from '@/core/values';
import { geocodeAddress } from '@/modules/selectors/places/service';

import { type AddressEntry, entriesReply, entryReply } from './replies';
import { AddressBook } from './slice';

const ENDPOINTS = {
  book: '/addressbook',
  entry: (id: string) => path`/addressbook/${id}`,
};

const run = operationsOf('AddressBookService');
const book = inStep();

/** A field that was emptied is null: left out, the old one would stay. */
type WrittenEntry = { [Name in Exclude<keyof AddressEntry, '_id'>]?: AddressEntry[Name] | null };

/** The places that the patient has saved. */
export const AddressBookService = {
  getAllEntries: () =>
    run('getAllEntries', async () => {
      const { addresses } = await book.read(() => _get(ENDPOINTS.book).then(readAs(entriesReply)));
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
    run('createEntry', async () => {
      const { list } = store.getState().AddressBook.entriesInfo;
      const answer = await orFound(
        () => write(_post(ENDPOINTS.book, undefined, entry)).then(readAs(entryReply)),
        async () =>
          (await AddressBookService.getAllEntries()).find((one) => !list.includes(one._id) && holds(one, entry)),
        // An answer may also tell no more than that it is saved.
        'any failure',
      );
      const created = { ...withChanges(answer._id, entry), ...answer };
      show(AddressBook.updateEntry(created));
      return created;
    }),

  updateEntry: <Given extends WrittenEntry>(id: string, changes: Only<WrittenEntry, Given>) =>
    run('updateEntry', async () => {
      await orFound<unknown>(
        () => write(_put(ENDPOINTS.entry(id), undefined, changes)),
        async () => (await AddressBookService.getAllEntries()).find((one) => one._id === id && holds(one, changes)),
      );
      const entry = withChanges(id, changes);
      show(AddressBook.updateEntry(entry));
      return entry;
    }),

  deleteEntry: (id: string) =>
    run('deleteEntry', async () => {
      await orFound<unknown>(
        () => write(_delete(ENDPOINTS.entry(id))),
        async () => (await AddressBookService.getAllEntries()).every(({ _id }) => _id !== id) || undefined,
      );
      show(AddressBook.deleteEntry(id));
    }),

  geocodeAddress,
};

/** An answer that was asked for before this had one may not hold it yet. */
async function write(call: Promise<Reply>): Promise<Reply> {
  const reply = await call.finally(book.noteChange);
  readAs(doneReply)(reply);
  return reply;
}

function withChanges(id: string, changes: WrittenEntry): AddressEntry {
  const before = store.getState().AddressBook.entryObjects[id];
  const entry = entryReply({ ...before, ...changes, _id: id }) ?? { _id: id };
  // Only the old pin was checked with the patient.
  return { ...entry, confirmed: !!entry.confirmed && holds(before?.pin, entry.pin) };
}

/** An order goes where the book says, so that shows a change at once. What else the back end has made of it follows. */
function show(change: ReturnType<(typeof AddressBook)['updateEntry' | 'deleteEntry']>) {
  store.dispatch(change);
  untilItComes(AddressBookService.getAllEntries).catch(() => {});
}
