import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';

import { AddressBookService } from './service';

const book = () => store.getState().AddressBook;

beforeEach(() => signIn());

it('shows every write at once, as the book that is fetched behind it', async () => {
  const [home] = await AddressBookService.getAllEntries();
  // Otherwise the next order would go to the old place.
  await control.fault({ method: 'GET', path: '/api/addressbook', status: 400, times: 4 });
  const { _id } = await AddressBookService.createEntry({ name: 'Gym', address: '5 Rada', defaultPharmacy: true });
  expect(book().defaultAddress).toMatchObject({ pharmacy: { _id }, homeservice: { name: 'Home' } });
  await AddressBookService.updateEntry(_id, { name: 'Studio' });
  expect(book().defaultAddress?.pharmacy).toMatchObject({ name: 'Studio', address: '5 Rada' });
  await AddressBookService.updateEntry(home?._id ?? '', { address: '6 Rada', pin: { lat: 14.5, lon: 121 } });
  await AddressBookService.deleteEntry(book().entriesInfo.list[1] ?? '');

  const { entriesInfo, entryObjects } = book();
  await control.delete('/faults');
  const fetched = await AddressBookService.getAllEntries();
  expect(entriesInfo.list).toEqual(fetched.map((entry) => entry._id));
  for (const { lastUpdated, ...entry } of fetched) expect(entryObjects[entry._id]).toMatchObject(entry);
  expect(fetched[0]?.address).toBe('6 Rada');
  expect(fetched[0]?.confirmed).toBeFalsy();
});

it('writes once although the answers are lost', async () => {
  const before = (await AddressBookService.getAllEntries()).length;
  const losing = (method: string) => control.fault({ method, path: '/api/addressbook/', status: 'lost' });
  await control.fault({ method: 'POST', path: '/api/addressbook', status: 'lost' });
  const { _id = '' } = await AddressBookService.createEntry({ name: 'Gym', address: '5 Acacia Lane', pin: null });
  await losing('PUT');
  await AddressBookService.updateEntry(_id, { name: 'Studio', city: { name: 'Pasig' } });
  expect(book().entryObjects[_id]?.name).toBe('Studio');
  await losing('DELETE');
  await AddressBookService.deleteEntry(_id);
  expect(await AddressBookService.getAllEntries()).toHaveLength(before);
});

it.each([{}, { _id: 'new' }])('gives the whole address where the answer tells only %j', async (told) => {
  await control.fault({ method: 'POST', path: '/api/addressbook', status: 'lost', body: { result: 1, ...told } });
  const gym = { name: 'Gym', address: '5 Acacia Lane' };
  expect(await AddressBookService.createEntry(gym)).toMatchObject({ _id: expect.any(String), ...gym, ...told });
});

it('sends nothing for an entry without an id', async () => {
  await control.delete('/calls');
  await expect(AddressBookService.deleteEntry('')).rejects.toBeDefined();
  expect(await control.calls('/api/addressbook')).toEqual([]);
});

it('finds where a typed address lies', async () => {
  expect(await AddressBookService.geocodeAddress('5 Acacia Lane, Pasig')).toEqual({
    formattedAddress: '5 Acacia Lane, Pasig',
    locality: 'Pasig',
    adminArea: 'Metro Manila',
    position: { lat: 14.5764, lng: 121.0851 },
  });
  await expect(AddressBookService.geocodeAddress('Nowhere')).rejects.toBeDefined();
});
