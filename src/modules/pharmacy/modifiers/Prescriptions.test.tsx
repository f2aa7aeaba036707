import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

const addNewestFile = async () => {
  await screen.findAllByRole('button', { name: 'Add' });
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  await userEvent.click(screen.getAllByRole('button', { name: 'Add' })[0] as HTMLElement);
};

let sendFile: (kind: string) => Promise<{ uploadid: string }>;
beforeEach(async () => {
  const { token } = (await signIn()).records.own;
  sendFile = async (kind) => {
    // Each file needs a different time, because the list shows the newest file first.
    await sandbox.moveClock(1000);
    return sandbox.post(`/records/${token}/files`, { kind });
  };
});

it('lists neither lab requests nor files that are already in the order', async () => {
  const { uploadid } = await sendFile('prescription');
  const orderedFile = await sendFile('prescription');
  await sendFile('labRequest');
  await openSelector({ dataType: 'Prescriptions', current: [orderedFile] });
  await addNewestFile();
  await waitForRoute('Start', { answer: { value: [{ uploadid, buttonText: 'Add' }] } });
});

it('rejects a prescription without coupons if the order contains prescriptions with coupons', async () => {
  await sendFile('prescription');
  await openSelector({ dataType: 'Prescriptions', hasCoupons: true });
  await addNewestFile();
  await screen.findByText(/cannot add a prescription with a Devudor code/);
  await userEvent.click(screen.getByRole('button', { name: 'Attach file from your device' }));
  await waitForRoute('Flow__Selectors/ItemSelector');
});

it('shows an error while the patient details are missing, then retries and shows the files', async () => {
  await sandbox.addFault({ path: '/api/details', status: 500, times: 4 });
  await openSelector({ dataType: 'Prescriptions' });
  await screen.findByText(/^Failed to/);
  await screen.findAllByRole('button', { name: 'Add' });
  await waitFor(() => expect(screen.queryByText(/^Failed to/)).toBeNull());
});
