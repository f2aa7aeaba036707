/*
 * Tests the address book selector with a saved location that is already selected when it opens.
 * Both tests start from `openWithHomeSelected` and then change that entry, one through the editor
 * and one through the service, to see what the confirm button does afterwards.
 */
import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { signIn } from '@test/signIn';
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { AddressBookService } from '../addressBook/service';

const getUseButton = () => screen.getByRole('button', { name: 'Use this location' });

/**
 * Waits for the checked radio button, so that the tests begin with the list rendered and Home
 * selected.
 */
async function openWithHomeSelected() {
  await signIn();
  const id = (await AddressBookService.getAllEntries()).find(({ name }) => name === 'Home')?._id ?? '';
  await openSelector({ dataType: 'AddressBook', serviceType: 'pharmacy', currentValue: id });
  await screen.findByRole('radio', { name: /^Home DEFAULT LOCATION/, checked: true });
  return id;
}

it('returns the selected location with its edited name', async () => {
  const id = await openWithHomeSelected();
  const card = screen.getByRole('radio', { checked: true }).parentElement as HTMLElement;
  await userEvent.click(within(card).getByRole('button', { name: /^Edit Location/ }));
  // The typed text is added to the existing name, so Home becomes Home 2.
  await userEvent.type(await screen.findByPlaceholderText('Location Name'), ' 2');
  await userEvent.click(await screen.findByRole('button', { name: 'Save Changes' }));
  await screen.findByRole('radio', { name: /^Home 2/, checked: true });
  await userEvent.click(getUseButton());
  await waitForRoute('Start', { answer: { value: [{ _id: id, name: 'Home 2' }] } });
});

it('can’t return a deleted location', async () => {
  const id = await openWithHomeSelected();
  // Deletes the entry while the selector is open, without any press on the screen.
  await act(() => AddressBookService.deleteEntry(id));
  await waitFor(() => expect(getUseButton()).toBeDisabled());
});
