import { callAPI } from '@test/api';
import { control } from '@test/control';
import { navigateTo, openScreen } from '@test/openScreen';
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

const mondays = ['2031-05-05', '2031-05-12', '2031-05-19'];

beforeAll(() => control.post('/clock', { set: '2031-05-01T04:00:00.000Z' }));

/** A clinic reminds the patient of an appointment under a record that the account hasn't claimed. */
async function remind() {
  // One for each, since the sample patients have one name, and nobody is booked twice on a day.
  const visit = { clinicid: 'clinic11', date: `${mondays.shift()}T00:00:00+08:00` };
  const { waiting } = (await signIn({ unverified: true })).records;
  const { requestid } = await callAPI('post', '/appointments/book', visit, `Token ${waiting.accesstoken}`);
  await control.post(`/appointments/${requestid}/accept`, { time: '10:30' });
  const { id } = await control.post<{ id: string }>(`/appointments/${requestid}/remind`, { message: 'See you.' });
  return { id, token: waiting.token };
}

it('tells where a reminder stands, and which answer to it counts', async () => {
  const { id, token } = await remind();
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

it('lists the unclaimed records behind reminders until they are refused', async () => {
  const { token } = await remind();
  expect(await getUnverifiedTokens()).toMatchObject([{ token, doctor: { fullname: 'Cristina Manalo' } }]);
  await deleteUnverifiedTokens();
  expect(await getUnverifiedTokens()).toEqual([]);
});

it('asks before they are refused, and can be asked again after a failure', async () => {
  await remind();
  const page = (name: string) => ({ name, getComponent: () => () => <Text>{name}</Text> });
  openScreen([page('Tabbed'), page('Reminder'), ...(appointmentConfirmationRoutes.modals ?? [])], 'Tabbed');
  navigateTo('Reminder');
  navigateTo(ScreenNames.UnbindUnverifiedTokens);
  const confirm = () => userEvent.click(screen.getByRole('button', { name: 'Confirm' }));

  await control.fault({ path: '/api/appointmentconfirmation/unverifiedtokens', status: 503 });
  await confirm();
  expect(await screen.findByText('An unknown error occurred.')).toBeVisible();
  expect(await getUnverifiedTokens()).toHaveLength(1);

  await confirm();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Tabbed'));
  expect(await getUnverifiedTokens()).toEqual([]);
});
