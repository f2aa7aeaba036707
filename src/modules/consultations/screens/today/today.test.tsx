/*
 * Runs the screen of today's appointment against a sandbox back end. Most tests start with
 * `openTodaysAppointment`, which signs in, opens the screen and returns a function that edits the
 * appointment and then advances a fake clock to the next poll. Faults with status 500 stand for a
 * failing back end, and the tests remove them again with a delete. The last test opens only the
 * Bluetooth panel, with its permission functions mocked.
 */
import { installFakeClock } from '@test/clock';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { requestReschedule } from '@test/requestReschedule';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { getTokenAppointments } from '@/modules/appointments/lists';
import * as permissions from '@/platform/device/permissions';

import { ScreenNames } from '../../routeNames';
import { BluetoothPermission } from './SubTestCallBanner';

async function openTodaysAppointment() {
  const { token } = (await signIn()).records.own;
  // Installed before the screen opens, so that the screen's polling runs on this clock.
  const clock = installFakeClock();
  openRoute(ScreenNames.ConsultationEventTypeNow, { token });
  await screen.findByText('There are 2 people ahead of you');
  // Read only after the queue text has appeared, because the store has to contain the appointment
  // by then. The ID is read once, so `changeAppointment` keeps editing this appointment even after
  // a move has replaced it.
  const { pqeid } = store.getState().EventsList.now[token] ?? {};
  const changeAppointment = async (fields: object) => {
    await sandbox.post(`/appointments/${pqeid}`, fields);
    // Equals the polling period of the screen, so the edit is requested without a press.
    await clock.advance(15_000);
  };
  return { token, changeAppointment };
}

it('shows the place in the queue, then the start of the consultation, then its cancellation', async () => {
  const { changeAppointment } = await openTodaysAppointment();
  expect(screen.getByText('Waiting Room')).toBeVisible();
  await changeAppointment({ ahead: 1 });
  await screen.findByText('There is 1 person ahead of you');
  await changeAppointment({ status: 'Serving', ahead: 0 });
  await screen.findByText('Please standby for your turn.');
  expect(screen.queryByText(/ahead of you|get ready/)).toBeNull();
  await changeAppointment({ status: 'Cancel' });
  await waitFor(() => expect(screen.queryByText('Waiting Room')).toBeNull());
  expect(screen.queryByRole('button', { name: /Send a Message|Test Call/ })).toBeNull();
});

it('says that the place in the queue may be outdated, and updates it automatically', async () => {
  const { changeAppointment } = await openTodaysAppointment();
  // Added before the edit, so the poll that would bring the new place fails and the screen has to
  // keep the old one.
  await sandbox.addFault({ path: '/api/appointments', status: 500, times: 99 });
  await changeAppointment({ ahead: 1 });
  await screen.findByText('Your latest place in the queue could not be loaded.');
  expect(screen.getByText('There are 2 people ahead of you')).toBeVisible();
  // Nothing is pressed after this: polling alone has to bring the new place and remove the
  // message.
  await sandbox.delete('/faults');
  await screen.findByText('There is 1 person ahead of you');
  await waitFor(() => expect(screen.queryByText(/could not be loaded/)).toBeNull());
});

it('shows the new appointment after a move within today, although no list contains it', async () => {
  const { token, changeAppointment } = await openTodaysAppointment();
  const { pqeid } = store.getState().EventsList.now[token] ?? {};
  const { id } = await sandbox.post<{ id: string }>(`/appointments/${pqeid}/remind`);
  const newRequestId = await requestReschedule(id, true);
  await sandbox.post(`/appointments/${newRequestId}`, { ahead: 7 });
  await sandbox.post(`/appointments/${newRequestId}/accept`, { time: '23:00' });
  // This edits the old appointment, and also advances the clock so that the screen polls and finds
  // the new one.
  await changeAppointment({ isNow: true });
  await screen.findByText('There are 7 people ahead of you');
  // A narrower path than in the other tests. When it fails, the screen has to keep the 7 it
  // already shows and say that it may be outdated.
  await sandbox.addFault({ path: '/api/appointments/apprequest/', status: 500, times: 99 });
  await changeAppointment({ isNow: true });
  await screen.findByText('Your latest place in the queue could not be loaded.');
  expect(screen.getByText('There are 7 people ahead of you')).toBeVisible();
  await sandbox.delete('/faults');
});

it('shows the stored appointment if the request fails', async () => {
  const { own } = (await signIn()).records;
  // Fills the store before the fault is added, so the screen has an appointment of today to fall
  // back on when its own first request fails.
  await getTokenAppointments(own);
  await sandbox.addFault({ path: '/api/appointments', status: 500, times: 99 });
  openRoute(ScreenNames.ConsultationEventTypeNow, { token: own.token });
  await screen.findByText('There are 2 people ahead of you');
  // No fake clock is installed in this test, so the message gets up to 20 seconds to appear.
  await screen.findByText('Your latest place in the queue could not be loaded.', undefined, { timeout: 20_000 });
  await sandbox.delete('/faults');
});

it('closes when there is no appointment any more, but not while another screen covers it', async () => {
  const { token, changeAppointment } = await openTodaysAppointment();
  // Covers the screen, which then isn't focused and must not close itself.
  await goTo('Flow__Notices/ArchivedMergedTokens');
  await changeAppointment({ day: '2099-01-01' });
  // Without this wait, the route check below could pass before the appointment has left the store,
  // and would prove nothing.
  await waitFor(() => expect(store.getState().EventsList.now[token]).toBeUndefined());
  await waitForRoute('Flow__Notices/ArchivedMergedTokens');
  // Going back focuses the screen again, and only now may it show the message and leave.
  act(() => navigationRef.goBack());
  await screen.findByText("Sorry, we couldn't find that appointment");
  await waitForRoute('Tabbed/Doctors');
});

it('requests the Bluetooth permission once, and then opens the settings', async () => {
  // The panel is hidden while the permission is granted, so the check has to report "denied" for
  // there to be something to press.
  jest.spyOn(permissions, 'checkPermission').mockResolvedValue('denied');
  const requestPermission = jest.spyOn(permissions, 'requestPermission').mockResolvedValue('blocked');
  const openSettings = jest.spyOn(permissions, 'openSettings');
  await signIn();
  openComponent(BluetoothPermission);
  await press(/Bluetooth is disabled/);
  await press(/Bluetooth is disabled/);
  // The first press makes the request, which answers "blocked". The second goes to the settings
  // without another request, so each function is called once.
  expect([requestPermission.mock.calls.length, openSettings.mock.calls.length]).toEqual([1, 1]);
});
