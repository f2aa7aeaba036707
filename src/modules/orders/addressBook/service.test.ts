import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';

import { AddressBookService } from './service';

const getAddressBook = () => store.getState().AddressBook;

beforeEach(() => signIn());

it('updates the store after each change like the back end, before the entries are fetched', async () => {
  const [home] = await AddressBookService.getAllEntries();
  // Fetching the entries fails. The next order must still use the new default address.
  await sandbox.addFault({ method: 'GET', path: '/api/addressbook', status: 400, times: 4 });
  const { _id } = await AddressBookService.createEntry({ name: 'Gym', address: '5 Rada', defaultPharmacy: true });
  expect(getAddressBook().defaultAddress).toMatchObject({ pharmacy: { _id }, homeservice: { name: 'Home' } });
  await AddressBookService.updateEntry(_id, { name: 'Studio' });
  expect(getAddressBook().defaultAddress?.pharmacy).toMatchObject({ name: 'Studio', address: '5 Rada' });
  await AddressBookService.updateEntry(home?._id ?? '', { address: '6 Rada', pin: { lat: 14.5, lon: 121 } });
  await AddressBookService.deleteEntry(getAddressBook().entriesInfo.list[1] ?? '');

  const { entriesInfo, entryObjects } = getAddressBook();
  await sandbox.delete('/faults');
  const fetchedEntries = await AddressBookService.getAllEntries();
  expect(entriesInfo.list).toEqual(fetchedEntries.map((entry) => entry._id));
  for (const { lastUpdated, ...entry } of fetchedEntries) expect(entryObjects[entry._id]).toMatchObject(entry);
  expect(fetchedEntries[0]?.address).toBe('6 Rada');
  expect(fetchedEntries[0]?.confirmed).toBeFalsy();
});

it('sends each change only once although the responses are lost', async () => {
  const previousCount = (await AddressBookService.getAllEntries()).length;
  const loseResponse = (method: string) => sandbox.addFault({ method, path: '/api/addressbook/', status: 'lost' });
  await sandbox.addFault({ method: 'POST', path: '/api/addressbook', status: 'lost' });
  const { _id = '' } = await AddressBookService.createEntry({ name: 'Gym', address: '5 Acacia Lane', pin: null });
  await loseResponse('PUT');
  await AddressBookService.updateEntry(_id, { name: 'Studio', city: { name: 'Pasig' } });
  expect(getAddressBook().entryObjects[_id]?.name).toBe('Studio');
  await loseResponse('DELETE');
  await AddressBookService.deleteEntry(_id);
  expect(await AddressBookService.getAllEntries()).toHaveLength(previousCount);
});

it.each([{}, { _id: 'new' }])(
  'returns the complete entry although the response only contains %j',
  async (responseFields) => {
    await sandbox.addFault({
      method: 'POST',
      path: '/api/addressbook',
      status: 'lost',
      body: { result: 1, ...responseFields },
    });
    const gym = { name: 'Gym', address: '5 Acacia Lane' };
    expect(await AddressBookService.createEntry(gym)).toMatchObject({
      _id: expect.any(String),
      ...gym,
      ...responseFields,
    });
  },
);

it('sends nothing for an entry without an id', async () => {
  await sandbox.delete('/calls');
  await expect(AddressBookService.deleteEntry('')).rejects.toBeDefined();
  expect(await sandbox.getRequests('/api/addressbook')).toEqual([]);
});

it('returns the position of a typed address', async () => {
  expect(await AddressBookService.geocodeAddress('5 Acacia Lane, Pasig')).toEqual({
    formattedAddress: '5 Acacia Lane, Pasig',
    locality: 'Pasig',
    adminArea: 'Metro Manila',
    position: { lat: 14.5764, lng: 121.0851 },
  });
  await expect(AddressBookService.geocodeAddress('Nowhere')).rejects.toBeDefined();
});
