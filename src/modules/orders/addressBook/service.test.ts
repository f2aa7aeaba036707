import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { AddressBookService } from './service';

const book = () => store.getState().AddressBook;

beforeEach(() => signIn());

it('follows every write with the whole book and its defaults', async () => {
  const { _id = '' } = await AddressBookService.createEntry({
    name: 'Gym',
    address: '5 Acacia Lane',
    defaultPharmacy: true,
  });
  await waitFor(() =>
    expect(book().defaultAddress).toMatchObject({ pharmacy: { _id }, homeservice: { name: 'Home' } }),
  );
  expect(book().entriesInfo.list.at(-1)).toBe(_id);

  // Otherwise the next order would go to the old place.
  await control.fault({ method: 'GET', path: '/api/addressbook', status: 500 });
  await AddressBookService.updateEntry(_id, { name: 'Studio' });
  await waitFor(() => expect(book().defaultAddress?.pharmacy?.name).toBe('Studio'));
  expect(await AddressBookService.getEntry(_id)).toMatchObject({ name: 'Studio' });
  expect(book().entriesInfo.list).toHaveLength(4);

  await AddressBookService.deleteEntry(_id);
  await waitFor(() => expect(book().entriesInfo.list).toHaveLength(3));
  expect(book().defaultAddress?.pharmacy).toBeUndefined();
  await expect(AddressBookService.getEntry(_id)).rejects.toBeDefined();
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
