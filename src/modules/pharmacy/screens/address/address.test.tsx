import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { hasGoogleServices } from '@/platform/device/device';

jest.mock('@/platform/device/device', () => ({
  ...jest.requireActual('@/platform/device/device'),
  hasGoogleServices: jest.fn(),
}));

const book = () => act(AddressBookService.getAllEntries);
const saveButton = () => screen.getByRole('button', { name: 'Save Changes' });

async function open(params: object, hasMaps = true) {
  jest.mocked(hasGoogleServices).mockResolvedValue(hasMaps);
  openComponent(() => null);
  await goTo('AddressBookEntry', { prevState: navigationRef.getCurrentRoute(), __sourceRequest: 'answer', ...params });
  await screen.findByPlaceholderText('Location Name');
}

async function chooseMakati() {
  await userEvent.click(await screen.findByText(/^City Of Makati/));
  await press('Select');
  await waitForRoute('AddressBookEntry');
}

async function save() {
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await press('Save Changes');
}

beforeEach(() => signIn());

it('saves a new place without a pin on a phone without maps, also after a failure', async () => {
  await book();
  await open({ serviceType: 'homeservice' }, false);
  await userEvent.type(screen.getByPlaceholderText('Location Name'), 'Shop');
  await userEvent.type(screen.getByPlaceholderText('Delivery Address'), '5 Rada');
  await press(/Select City/);
  await userEvent.type(await screen.findByRole('textbox'), 'Makati');
  await chooseMakati();
  await press('Save Changes');
  await screen.findByText('(This is a required field)');
  await userEvent.click(screen.getByRole('radio', { name: 'Yes' }));

  await control.fault({ path: '/api/addressbook', method: 'POST', status: 400 });
  await save();
  await screen.findByText('Update failed, please try again.');
  await save();
  const saved = { name: 'Shop', address: '5 Rada', defaultHomeservice: true, defaultPharmacy: false };
  await waitForRoute('Start', { answer: { value: [saved] } });
  expect((await book()).at(-1)?.pin).toBeUndefined();
});

it('edits a place, leaving its pin and the other service’s default as they were', async () => {
  const entry = (await book()).find(({ defaultHomeservice }) => defaultHomeservice);
  await open({ type: 'edit', entryID: entry?._id, serviceType: 'pharmacy' });
  await userEvent.type(screen.getByPlaceholderText('Location Name'), ' 2');
  await save();
  const value = { _id: entry?._id, name: `${entry?.name} 2`, pin: entry?.pin, defaultHomeservice: true };
  await waitForRoute('Start', { answer: { value } });
});

it.each([
  [
    'city',
    async () => {
      await press('Change');
      await userEvent.type(await screen.findByRole('textbox'), 'Makati');
      await chooseMakati();
    },
  ],
  ['street', () => userEvent.type(screen.getByPlaceholderText('Delivery Address'), ' 2')],
])('needs a new pin for another %s', async (_, change) => {
  const [entry] = await book();
  await open({ type: 'edit', entryID: entry?._id, serviceType: 'pharmacy' });
  await change();
  await screen.findByRole('button', { name: /Pin Location/ });
  await press('Save Changes');
  await screen.findByText('(This is a required field)');
  await waitForRoute('AddressBookEntry');
});

it.each(['create', 'edit'])('asks before it drops what was typed (%s)', async (type) => {
  const [entry] = await book();
  const params = { type, entryID: entry?._id, serviceType: 'pharmacy' };
  await open(params);
  await press('Back');
  await waitForRoute('Start');

  await goTo('AddressBookEntry', params);
  await userEvent.type(await screen.findByPlaceholderText('Location Name'), ' 2');
  await press('Back');
  await press('No, continue');
  expect(screen.getByPlaceholderText<HTMLInputElement>('Location Name').value).toContain(' 2');
  await userEvent.keyboard('{Escape}');
  await press('Yes, exit');
  await waitForRoute('Start');
});

it('removes a place after a question', async () => {
  const [entry, ...others] = await book();
  await open({ type: 'edit', entryID: entry?._id });
  await press('Remove Location');
  await press('Yes, Remove');
  await waitForRoute('Start');
  expect(await book()).toEqual(others);
});
