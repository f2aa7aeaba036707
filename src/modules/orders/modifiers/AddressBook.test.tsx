import { showsRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { AddressBookService } from '../addressBook/service';

const use = () => screen.getByRole('button', { name: 'Use this location' });

async function openOnHome() {
  await signIn();
  const id = (await AddressBookService.getAllEntries()).find(({ name }) => name === 'Home')?._id ?? '';
  await openSelector({ dataType: 'AddressBook', serviceType: 'pharmacy', currentValue: id });
  await screen.findByRole('radio', { name: /^Home DEFAULT LOCATION/, checked: true });
  return id;
}

it('answers the marked place as it is after an edit', async () => {
  const id = await openOnHome();
  await act(() => AddressBookService.updateEntry(id, { name: 'Old house' }));
  await screen.findByRole('radio', { name: /^Old house/, checked: true });
  await userEvent.click(use());
  await showsRoute('Start', { answer: { value: [{ _id: id, name: 'Old house' }] } });
});

it('answers no place that has left the book', async () => {
  const id = await openOnHome();
  await act(() => AddressBookService.deleteEntry(id));
  await waitFor(() => expect(use()).toBeDisabled());
});
