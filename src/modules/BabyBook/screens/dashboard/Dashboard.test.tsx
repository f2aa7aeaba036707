/*
 * Exercises the dashboard in the opened app against a sandbox back end, and tests `getCardTexts`
 * and `useDisposableMinMaxTimeout` on their own. The app tests sign in a sample parent, bring the
 * sandbox or the store into the needed state, open a route and then check what the screen shows.
 * Order matters there: a fault or record change made before a request decides its response, while
 * one made later simulates a change during use. Assertions read the screen, the store, the
 * navigation state or the sandbox itself.
 */
import { installFakeClock } from '@test/clock';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { act, renderHook, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getCurrentTime } from '@/core/clock';
import { navigationRef } from '@/core/navigation/references';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';
import { BabyBookService } from '@/modules/healthRecords/service';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';
import { verifyAndGetTokenDetails, verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { sendEvent } from '@/platform/reports/analytics';

import { getCardTexts } from './cards/DashboardPrescriptionsCard';
import { useDisposableMinMaxTimeout } from './useDisposableMinMaxTimeout';

// Replaces `sendEvent` alone, so that a test can count the logged events while the rest of the
// module keeps its real behaviour.
jest.mock('@/platform/reports/analytics', () => ({
  ...jest.requireActual('@/platform/reports/analytics'),
  sendEvent: jest.fn(),
}));

const dashboardRoute = 'profile/dashboard';
const feedbackQuestion = /How likely are you to recommend/;
/**
 * Yields undefined as long as the store has no count for the dashboard.
 */
const getViewCount = () => store.getState().BabyBook.screenViewCount.dashboard?.count;
/** Opens the dashboard with the navigation options that a notification uses. */
const openFromNotification = (babyToken: string) =>
  act(() => navigationRef.navigate(dashboardRoute, { babyToken }, { pop: true }));

// The tests share one store and one mocked `sendEvent`. View counts or events left over from an
// earlier test would distort the exact numbers expected below.
beforeEach(() => {
  store.dispatch(System.SystemReset());
  jest.mocked(sendEvent).mockClear();
});

it('shows the doctors’ names if a child has two baby books', async () => {
  const { records, girl, boy } = await signInParent();
  // Assigns the first baby's patient to the boy's record. Both records then carry the name Mia
  // Reyes, and the doctor is what tells them apart.
  await sandbox.post(`/records/${boy.token}`, { patient: records.babies[0]?.patient });
  // Brings the changed record into the store, from which `getDoctorName` reads below.
  await verifyAndGetTokenDetailsBatched(records.babies);
  openRoute(dashboardRoute);
  const { data, doctors } = store.getState().DoctorPatientsList;
  const getDoctorName = (token: string) => doctors[data[token]?.doctor ?? '']?.displayname;
  // The header button contains the child's name followed by the doctor's name. `\s*` accepts the
  // two texts with or without a space between them.
  const selectedBabyName = new RegExp(`^Mia Reyes\\s*${getDoctorName(girl.token)}`);
  const otherBabyName = new RegExp(`^Mia Reyes\\s*${getDoctorName(boy.token)}`);
  await userEvent.click(await screen.findByRole('button', { name: selectedBabyName }));
  await screen.findByRole('radio', { name: otherBabyName });
});

it('shows a summary of the baby, logs one event, and switches to the baby of each notification', async () => {
  const { girl, boy } = await signInParent();
  openRoute(dashboardRoute, { source: 'vxhome_babybookcard' });
  await screen.findByText('Normal');
  await screen.findByText('Most Recent Visit');
  // The mock records events of other names too, so these are filtered out before counting.
  const getEvents = () => jest.mocked(sendEvent).mock.calls.filter(([name]) => name === 'babybook_dashboard');
  await waitFor(() => expect(getEvents()).toHaveLength(1));
  expect(getEvents()[0]?.[1]).toMatchObject({ token: girl.token, age: 'bb:26m', source: 'vxhome_babybookcard' });

  // The dashboard is already open here, so the notification only changes its params.
  openFromNotification(boy.token);
  await screen.findByText('Overdue');
  // Selects the girl without navigating, so the route still holds the boy's token. The next
  // notification then brings the same token again and has to switch the baby nonetheless.
  act(() => selectBaby(girl.id));
  await screen.findByText('Next Vaccine');
  openFromNotification(boy.token);
  await screen.findByText('Gabriel Reyes');
  // Switching babies on the open screen must not log the event again.
  expect(getEvents()).toHaveLength(1);
});

it.each([
  ['immunizations', /^Vaccines/, 'Overdue'],
  ['lastvisit', /^Consultations & Files/, 'No Consultations Yet'],
])('shows no status until the response of "%s" arrives', async (path, cardName, status) => {
  const { boy } = await signInParent();
  await sandbox.post(`/babybook/${boy.token}/clear`);
  openRoute(dashboardRoute);
  await screen.findByText('Most Recent Visit');
  // Added after the girl's dashboard has loaded, so that the boy's requests are the ones that
  // fail. With `times: 2` the fault ends by itself, which lets the card go from spinner to error
  // to status.
  await sandbox.addFault({ path: `/api/babybook/${path}`, delay: 500, status: 500, times: 2 });
  installFakeClock();
  openFromNotification(boy.token);
  await screen.findByText('Gabriel Reyes');
  const card = within(screen.getByRole('button', { name: cardName }));
  await card.findByRole('progressbar');
  // Covers the texts of both cards. `Visit` matches "Most Recent Visit" as well as "Last Known
  // Visit", and `Yet` matches "No Consultations Yet".
  expect(card.queryByText(/Overdue|Upcoming|Visit|Yet/)).toBeNull();
  await card.findByText('Could not be loaded');
  await card.findByText(status);
});

it('shows the next appointment even if the parent left the Home screen before it had loaded', async () => {
  const { boy } = await signInParent();
  // The high `times` keeps the requests failing until the test deletes the fault.
  await sandbox.addFault({ path: '/api/appointments', delay: 500, status: 500, times: 99 });
  openRoute('Tabbed');
  // Makes sure that the Home screen has already sent its request. Otherwise the test would not
  // cover leaving the screen while that request is pending.
  await waitFor(async () => expect(await sandbox.getRequests('/api/appointments')).not.toHaveLength(0));
  openFromNotification(boy.token);
  await sandbox.delete('/faults');
  await screen.findByText('Action needed before your visit');
});

it('hides the spinner if there is no baby', async () => {
  await signInParent();
  // Clears the list of babies and the selection, so that neither can supply a baby. The header
  // then falls back to "My Baby", and without a doctor the contact card is not rendered.
  store.dispatch(BabyBook.setWhitelistedTokens([]));
  store.dispatch(BabyBook.setSelectedBabyID(null));
  openRoute(dashboardRoute);
  await screen.findByText('My Baby');
  await screen.findByRole('button', { name: 'Submit Feedback' });
  expect(screen.queryByText('Contact My Doctor')).toBeNull();
});

it('asks for a score when it is opened for the third time, and passes the score to the feedback form, even 0', async () => {
  await signInParent();
  // Stands for the first opening. `openRoute` below makes the count 2, which shows no prompt, and
  // `goTo` makes it 3, which does.
  store.dispatch(BabyBook.updateScreenViewCount({ type: 'dashboard' }));
  openRoute(dashboardRoute);
  await screen.findByText('Contact My Doctor');
  expect(screen.queryByText(feedbackQuestion)).toBeNull();
  act(() => navigationRef.goBack());

  await goTo(dashboardRoute);
  // 0 is falsy, so a truthiness check anywhere on the way to the form would lose this score.
  await userEvent.click(await screen.findByRole('radio', { name: '0' }));
  await waitForRoute('profile/feedbackForm', { feedbackValue: 0, source: 'modaltrigger_dashboard' });
  expect(getViewCount()).toBe(4);
  // The form has to lie on top of a single dashboard, so that going back leads there.
  const openRouteNames = navigationRef.getRootState()?.routes.map(({ name }) => name);
  expect(openRouteNames).toEqual(['Start', dashboardRoute, 'profile/feedbackForm']);
});

it('does not ask for a score if another screen has already asked', async () => {
  await signInParent();
  // Together with the milestone view, the counts add up to 3 before the dashboard opens. Its own
  // count then reaches 3 as in the previous test, yet no prompt may appear.
  store.dispatch(BabyBook.updateScreenViewCount({ type: 'dashboard', count: 2 }));
  store.dispatch(BabyBook.updateScreenViewCount({ type: 'milestone' }));
  openRoute(dashboardRoute);
  await screen.findByText('Contact My Doctor');
  expect([getViewCount(), screen.queryByText(feedbackQuestion)]).toEqual([3, null]);
});

it('confirms before discarding a message, keeps it after an error, and sends it once', async () => {
  const { girl } = await signInParent();
  openRoute(dashboardRoute);
  await press(/Contact My Doctor/);
  await userEvent.type(await screen.findByPlaceholderText('How can I help?'), ' She has a rash ');
  // Tries to close the sheet while it contains text, which has to bring up the confirmation.
  await userEvent.keyboard('{Escape}');
  await press('Keep Editing');

  await sandbox.addFault({ path: '/api/messages/send', status: 500 });
  await press('SEND');
  await screen.findByText('Unable to send message. Please try again later.');
  // The text is not typed again, so this succeeds only if the sheet kept it after the error.
  await press('SEND');
  // Presses the link as soon as it is found, because the message soon disappears and renders again when the sheet
  // closes.
  await waitFor(() => screen.getByRole('link', { name: 'View' }).click());
  await waitForRoute('Flow__Chat/ChatScreen', { selectedToken: girl.token });
  // A second match would mean that the failed attempt had left a copy in the chat.
  expect(await screen.findAllByText('She has a rash')).toHaveLength(1);
});

/** Simulates that the clinic merges or archives the patient record, and lets the app fetch this change. */
async function closePatientRecord(record?: TokenObject) {
  await sandbox.post(`/records/${record?.token}`, { merged: true });
  // The request may reject for a closed record. The error is ignored, because the tests check how
  // the app reacts afterwards.
  await act(() => verifyAndGetTokenDetails(record).catch(() => {}));
}

/**
 * Opens the app for Mia, who has two patient records at the same doctor. The first record is selected. A test can merge
 * it into the second record.
 */
async function openWithTwoRecords() {
  const { records, girl, boy } = await signInParent();
  const recordToMerge = getPatientRecord(girl.token);
  // Supplies the doctor of the girl's record, which the second record needs in order to count as
  // the same patient at the same doctor.
  const { doctor } = await verifyAndGetTokenDetails(recordToMerge);
  await sandbox.post(`/records/${boy.token}`, { doctor, patient: records.babies[0]?.patient });
  // The stored copy still has the boy's former doctor and patient. It is removed before the record
  // is fetched again.
  store.dispatch(DoctorPatientsList.removeToken(boy.token));
  await verifyAndGetTokenDetails(getPatientRecord(boy.token));
  openRoute('Tabbed');
  // `remainingToken` is the boy's token, but its record now belongs to Mia.
  return { recordToMerge, remainingToken: boy.token };
}

it('sends a message to the remaining patient record if the clinic merges the record while the parent writes', async () => {
  const { recordToMerge, remainingToken } = await openWithTwoRecords();
  await goTo(dashboardRoute);
  await press(/Contact My Doctor/);
  await userEvent.type(await screen.findByPlaceholderText('How can I help?'), 'She has a rash');
  // Wait for pending responses. They still contain the record as it was before the merge, and would overwrite the
  // merge.
  await new Promise<void>((resolve) => void whenNetworkIdle(resolve));
  // Merges the record in the sandbox only, without `closePatientRecord`, so the app does not know
  // about it until sending fails.
  await sandbox.post(`/records/${recordToMerge?.token}`, { merged: true });
  await press('SEND');
  await screen.findByText('Unable to send message. Please try again later.');
  // The selection has to move to the remaining record before the second attempt, or the message
  // would go to the merged one again.
  await waitFor(() => expect(isSelectedBaby(remainingToken)).toBe(true));
  await press('SEND');
  await screen.findByText(/Message has been sent/);
  // Asks the sandbox, since the confirmation on the screen does not tell which record received the
  // message.
  expect(await sandbox.get(`/records/${remainingToken}/messages`)).toContainEqual(
    expect.objectContaining({ msg: 'She has a rash' }),
  );
});

it('saves a weight in the remaining patient record if the clinic merges the record while the parent types', async () => {
  const { recordToMerge, remainingToken } = await openWithTwoRecords();
  await goTo('profile/growthdatainput');
  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '12.8');
  await press(/^Date of Measurement/);
  await press('Select');
  // Here the app fetches the merge before the form is saved, so saving has to work at the first
  // press, with the typed weight still in place.
  await closePatientRecord(recordToMerge);
  await press('Save');
  await screen.findByText('Measurements have been saved.');
  const measurements = await BabyBookService.getPatientGrowthData(remainingToken);
  expect(measurements).toContainEqual(expect.objectContaining({ weight: 12.8 }));
});

it('still opens the baby book of an archived patient record, but without messages', async () => {
  const { girl } = await signInParent();
  openRoute(dashboardRoute);
  await closePatientRecord(getPatientRecord(girl.token));
  await press(/Contact My Doctor/);
  await screen.findByText('This profile is archived or merged');
  expect(screen.queryByPlaceholderText('How can I help?')).toBeNull();
  // `getByText` throws if the name is missing, so this line is an assertion although it has no
  // `expect`.
  screen.getByText('Mia Reyes');
});

it('opens the doctor’s profile', async () => {
  const { records } = await signInParent();
  openRoute(dashboardRoute);
  await press(/Contact My Doctor/);
  await press('View Full Profile');
  await waitForRoute('Flow__NativeBooking/DoctorProfile', { data: { usertag: records.babies[0]?.usertag } });
});

it.each([
  [30.9, 'Recently Added', 'Prescription'],
  [31.1, 'Most Recent Visit', 'Mar 2, 2026'],
])('if the latest file is %d days old, the card shows "%s"', (ageInDays, label, details) => {
  const latestFile = {
    msg: '',
    pagetype: 'prescription',
    received: new Date(getCurrentTime().valueOf() - ageInDays * 86_400_000).toISOString(),
  };
  // 16:00 UTC is midnight of the next day in the Philippines, so March 1 has to appear as March 2.
  const lastConsultation = { date: '2026-03-01T16:00:00.000Z' };
  expect(getCardTexts({ latestFile, lastConsultation, isConsultationUpToDate: true })).toEqual({ label, details });
});

// A reset postpones the callback to 500 ms later, but not beyond 1000 ms after mounting. Resets at
// 100 and 300 ms lead to 800 ms, so 500 remain. Resets at 400 and 800 ms would lead to 1300 ms, so
// the maximum applies and 200 remain. Without a reset, the callback runs at 1000 ms.
it.each([
  [[100, 200], 500],
  [[400, 400], 200],
  [[], 1000],
])('after resets with delays of %j ms, the callback runs once after another %d ms', async (delays, remainingTime) => {
  const clock = installFakeClock();
  const callback = jest.fn();
  const { result } = renderHook(() => useDisposableMinMaxTimeout(callback));
  for (const delay of delays) {
    await clock.advance(delay);
    result.current.resettableTimeout();
  }
  // Stops 1 ms early to prove that the callback does not run too soon.
  await clock.advance(remainingTime - 1);
  expect(callback).not.toHaveBeenCalled();
  await clock.advance(1);
  expect(callback).toHaveBeenCalled();
  // Goes well past both limits, so that a timer left running would show up as a second call.
  await clock.advance(2000);
  expect(callback).toHaveBeenCalledTimes(1);
});
