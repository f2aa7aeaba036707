/*
 * Tests adding, editing and removing a location through the whole app against the sandbox back
 * end. The tests open a blank start screen, go from there to the form, act as the patient would,
 * and then check the route that the app returns to, its `result` or the entries fetched again. The
 * helpers wait for the screen that they lead to, so that the next step doesn't act on the previous
 * one.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { hasGoogleServices } from '@/platform/device/device';

// Replaces `hasGoogleServices` alone and keeps the rest of the module real. `openAddressScreen`
// gives the mock its answer for each test.
jest.mock('@/platform/device/device', () => ({
  ...jest.requireActual('@/platform/device/device'),
  hasGoogleServices: jest.fn(),
}));

const fetchEntries = () => act(AddressBookService.getAllEntries);
const getSaveButton = () => screen.getByRole('button', { name: 'Save Changes' });

/**
 * The answer about maps has to be set before the form opens. `prevState` names the route that
 * receives the result, here the blank screen 'Start'.
 */
async function openAddressScreen(params: object, { hasMaps = true } = {}) {
  jest.mocked(hasGoogleServices).mockResolvedValue(hasMaps);
  openComponent(() => null);
  await goTo('AddressBookEntry', { prevState: navigationRef.getCurrentRoute(), __sourceRequest: 'result', ...params });
  await screen.findByPlaceholderText('Location Name');
}

/**
 * Expects the city search to be open with "Makati" typed in, and ends once the form is back.
 */
async function selectMakati() {
  await userEvent.click(await screen.findByText(/^City Of Makati/));
  await press('Select');
  await waitForRoute('AddressBookEntry');
}

/**
 * Waits until the form is valid, because an earlier press would only show the messages about
 * required fields. Tests that want those messages press "Save Changes" directly.
 */
async function save() {
  await waitFor(() => expect(getSaveButton()).toBeEnabled());
  await press('Save Changes');
}

beforeEach(() => signIn());

it('saves a new location without a pin if the phone has no maps, even after an error', async () => {
  await fetchEntries();
  await openAddressScreen({ serviceType: 'homeservice' }, { hasMaps: false });
  await userEvent.type(screen.getByPlaceholderText('Location Name'), 'Shop');
  await userEvent.type(screen.getByPlaceholderText('Delivery Address'), '5 Rada');
  await press(/Select City/);
  await userEvent.type(await screen.findByRole('textbox'), 'Makati');
  await selectMakati();
  // The question with the options "Yes" and "No" is still unanswered, so this press must show the
  // message instead of saving.
  await press('Save Changes');
  await screen.findByText('(This is a required field)');
  await userEvent.click(screen.getByRole('radio', { name: 'Yes' }));

  // Makes the first save fail. The form has to keep its values, for the second save sends them
  // without any further typing.
  await sandbox.addFault({ path: '/api/addressbook', method: 'POST', status: 400 });
  await save();
  await screen.findByText('Update failed, please try again.');
  await save();
  // The answer "Yes" makes the location the default of the service that the form was opened for,
  // and not of the pharmacy.
  const savedEntry = { name: 'Shop', address: '5 Rada', defaultHomeservice: true, defaultPharmacy: false };
  await waitForRoute('Start', { result: { value: [savedEntry] } });
  // The new entry is expected at the end of the fetched list.
  expect((await fetchEntries()).at(-1)?.pin).toBeUndefined();
});

// Opens the default of the home service on behalf of the pharmacy, so a save that mixes up the two
// services would show in `defaultHomeservice`.
it('edits a location without changing its pin or the default of the other service', async () => {
  const entry = (await fetchEntries()).find(({ defaultHomeservice }) => defaultHomeservice);
  await openAddressScreen({ type: 'edit', entryID: entry?._id, serviceType: 'pharmacy' });
  await userEvent.type(screen.getByPlaceholderText('Location Name'), ' 2');
  await save();
  // Typing adds to the text already in the field, so the name becomes the old one followed by "
  // 2".
  const value = { _id: entry?._id, name: `${entry?.name} 2`, pin: entry?.pin, defaultHomeservice: true };
  await waitForRoute('Start', { result: { value } });
});

// The pin belongs to the old address, so a change of either field must clear it. The form then
// offers "Pin Location" again and refuses to save without a pin.
it.each([
  [
    'city',
    async () => {
      await press('Change');
      await userEvent.type(await screen.findByRole('textbox'), 'Makati');
      await selectMakati();
    },
  ],
  ['street', () => userEvent.type(screen.getByPlaceholderText('Delivery Address'), ' 2')],
])('requires a new pin after a change of the %s', async (_, changeField) => {
  const [entry] = await fetchEntries();
  await openAddressScreen({ type: 'edit', entryID: entry?._id, serviceType: 'pharmacy' });
  await changeField();
  await screen.findByRole('button', { name: /Pin Location/ });
  await press('Save Changes');
  await screen.findByText('(This is a required field)');
  await waitForRoute('AddressBookEntry');
});

it.each(['create', 'edit'])('asks before it discards changes (%s)', async (type) => {
  const [entry] = await fetchEntries();
  const params = { type, entryID: entry?._id, serviceType: 'pharmacy' };
  // The first visit changes nothing, so "Back" must leave without a question.
  await openAddressScreen(params);
  await press('Back');
  await waitForRoute('Start');

  await goTo('AddressBookEntry', params);
  await userEvent.type(await screen.findByPlaceholderText('Location Name'), ' 2');
  await press('Back');
  await press('No, continue');
  // After "No, continue", the typed text must still be there.
  expect(screen.getByPlaceholderText<HTMLInputElement>('Location Name').value).toContain(' 2');
  // Escape has to raise the same question as "Back", or there would be no "Yes, exit" to press.
  await userEvent.keyboard('{Escape}');
  await press('Yes, exit');
  await waitForRoute('Start');
});

it('removes a location after the patient confirms', async () => {
  const [entry, ...others] = await fetchEntries();
  await openAddressScreen({ type: 'edit', entryID: entry?._id });
  await press('Remove Location');
  await press('Yes, Remove');
  await waitForRoute('Start');
  // Compares the whole list, so the test also fails if another entry is changed, lost or moved.
  expect(await fetchEntries()).toEqual(others);
});
