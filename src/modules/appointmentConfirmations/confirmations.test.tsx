import { callAPI } from '@test/api';
import { navigateTo, openScreen } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Text } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { ScreenNames } from './routeNames';
import { appointmentConfirmationRoutes } from './routes';
import {
  deleteUnverifiedTokens,
  getApptConfirmationStatus,
  getUnverifiedTokens,
  postApptConfirmationStatus,
} from './service';

const unusedMondays = ['2031-05-05', '2031-05-12', '2031-05-19'];

beforeAll(() => sandbox.post('/clock', { set: '2031-05-01T04:00:00.000Z' }));

/** Creates an appointment with a reminder, for a patient record that the account hasn't claimed. */
async function createReminder() {
  // Each appointment needs another date: the sample patients have the same name, and can only book once a day.
  const appointment = { clinicid: 'clinic11', date: `${unusedMondays.shift()}T00:00:00+08:00` };
  const { waiting: unverifiedRecord } = (await signIn({ unverified: true })).records;
  const credential = `Token ${unverifiedRecord.accesstoken}`;
  const { requestid } = await callAPI('post', '/appointments/book', appointment, credential);
  await sandbox.post(`/appointments/${requestid}/accept`, { time: '10:30' });
  const { id } = await sandbox.post<{ id: string }>(`/appointments/${requestid}/remind`, { message: 'See you.' });
  return { id, token: unverifiedRecord.token };
}

it('returns the status of a reminder, which only changes with the first response', async () => {
  const { id, token } = await createReminder();
  expect(await getApptConfirmationStatus(id)).toMatchObject({
    confirmationstatus: 'pending',
    token,
    message: 'See you.',
    doctorinfo: { usertag: 'cmanalo' },
  });

  expect(await postApptConfirmationStatus(id, 'confirm')).toMatchObject({ confirmationstatus: 'confirmed' });
  expect(await postApptConfirmationStatus(id, 'reject', false)).toMatchObject({ confirmationstatus: 'confirmed' });
  await expect(getApptConfirmationStatus('unknown')).rejects.toBeDefined();
});

it('lists the unverified records of reminders until the patient declines them', async () => {
  const { token } = await createReminder();
  expect(await getUnverifiedTokens()).toMatchObject([{ token, doctor: { fullname: 'Cristina Manalo' } }]);
  await deleteUnverifiedTokens();
  expect(await getUnverifiedTokens()).toEqual([]);
});

it('declines the unverified records after a confirmation, and can be repeated after a failure', async () => {
  await createReminder();
  const createScreen = (name: string) => ({ name, getComponent: () => () => <Text>{name}</Text> });
  openScreen(
    [createScreen('Tabbed'), createScreen('Reminder'), ...(appointmentConfirmationRoutes.modals ?? [])],
    'Tabbed',
  );
  navigateTo('Reminder');
  navigateTo(ScreenNames.UnbindUnverifiedTokens);
  const pressConfirm = () => userEvent.click(screen.getByRole('button', { name: 'Confirm' }));

  await sandbox.addFault({ path: '/api/appointmentconfirmation/unverifiedtokens', status: 503 });
  await pressConfirm();
  expect(await screen.findByText('An unknown error occurred.')).toBeVisible();
  expect(await getUnverifiedTokens()).toHaveLength(1);

  await pressConfirm();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Tabbed'));
  expect(await getUnverifiedTokens()).toEqual([]);
});
