import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

const addNewest = async () => {
  await screen.findAllByRole('button', { name: 'Add' });
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  await userEvent.click(screen.getAllByRole('button', { name: 'Add' })[0] as HTMLElement);
};

let send: (kind: string) => Promise<{ uploadid: string }>;
beforeEach(async () => {
  const { token } = (await signIn()).records.own;
  send = async (kind) => {
    await control.moveClock(1000);
    return control.post(`/records/${token}/files`, { kind });
  };
});

it('offers neither lab requests nor what the order has already', async () => {
  const { uploadid } = await send('prescription');
  const added = await send('prescription');
  await send('labRequest');
  await openSelector({ dataType: 'Prescriptions', current: [added] });
  await addNewest();
  await waitForRoute('Start', { answer: { value: [{ uploadid, buttonText: 'Add' }] } });
});

it('refuses a prescription without coupons beside those that have some', async () => {
  await send('prescription');
  await openSelector({ dataType: 'Prescriptions', hasCoupons: true });
  await addNewest();
  await screen.findByText(/cannot add a prescription with a Devudor code/);
  await userEvent.click(screen.getByRole('button', { name: 'Attach file from your device' }));
  await waitForRoute('Flow__Selectors/ItemSelector');
});

it('says that some are missing while nobody knows whose they are, and then shows them by itself', async () => {
  await control.fault({ path: '/api/details', status: 500, times: 4 });
  await openSelector({ dataType: 'Prescriptions' });
  await screen.findByText(/^Failed to/);
  await screen.findAllByRole('button', { name: 'Add' });
  await waitFor(() => expect(screen.queryByText(/^Failed to/)).toBeNull());
});
