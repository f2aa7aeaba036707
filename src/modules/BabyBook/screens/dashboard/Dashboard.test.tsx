import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { act, renderHook, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getCurrentTime } from '@/core/clock';
import { navigationRef } from '@/core/navigation/references';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';
import { BabyBookService } from '@/modules/healthRecords/service';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';
import { verifyAndGetTokenDetails, verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { sendEvent } from '@/platform/reports/analytics';

import { getCardTexts } from './cards/DashboardPrescriptionsCard';
import { useDisposableMinMaxTimeout } from './useDisposableMinMaxTimeout';

jest.mock('@/platform/reports/analytics', () => ({
  ...jest.requireActual('@/platform/reports/analytics'),
  sendEvent: jest.fn(),
}));

const dashboard = 'profile/dashboard';
const question = /How likely are you to recommend/;
const views = () => store.getState().BabyBook.screenViewCount.dashboard?.count;
const notify = (babyToken: string) => act(() => navigationRef.navigate(dashboard, { babyToken }, { pop: true }));

beforeEach(() => {
  store.dispatch(System.SystemReset());
  jest.mocked(sendEvent).mockClear();
});

it('names the doctors of a child that has two baby books', async () => {
  const { records, girl, boy } = await signInParent();
  await control.post(`/records/${boy.token}`, { patient: records.babies[0]?.patient });
  await verifyAndGetTokenDetailsBatched(records.babies);
  openRoute(dashboard);
  const { data, doctors } = store.getState().DoctorPatientsList;
  const [one, other] = [girl, boy].map(({ token }) => doctors[data[token]?.doctor ?? '']?.displayname);
  await userEvent.click(await screen.findByRole('button', { name: new RegExp(`^Mia Reyes\\s*${one}`) }));
  await screen.findByRole('radio', { name: new RegExp(`^Mia Reyes\\s*${other}`) });
});

it('sums up the baby, tells of it once, and follows every notification', async () => {
  const { girl, boy } = await signInParent();
  openRoute(dashboard, { source: 'vxhome_babybookcard' });
  await screen.findByText('Normal');
  await screen.findByText('Most Recent Visit');
  const events = () => jest.mocked(sendEvent).mock.calls.filter(([name]) => name === 'babybook_dashboard');
  await waitFor(() => expect(events()).toHaveLength(1));
  expect(events()[0]?.[1]).toMatchObject({ token: girl.token, age: 'bb:26m', source: 'vxhome_babybookcard' });

  notify(boy.token);
  await screen.findByText('Overdue');
  act(() => selectBaby(girl.id));
  await screen.findByText('Next Vaccine');
  notify(boy.token);
  await screen.findByText('Gabriel Reyes');
  expect(events()).toHaveLength(1);
});

it.each([
  ['immunizations', /^Vaccines/, 'Overdue'],
  ['lastvisit', /^Consultations & Files/, 'No Consultations Yet'],
])('says while it lacks the %s of a child, and claims nothing', async (path, name, answer) => {
  const { boy } = await signInParent();
  await control.post(`/babybook/${boy.token}/clear`);
  openRoute(dashboard);
  await screen.findByText('Most Recent Visit');
  await control.fault({ path: `/api/babybook/${path}`, delay: 500, status: 500, times: 2 });
  installFakeClock();
  notify(boy.token);
  await screen.findByText('Gabriel Reyes');
  const card = within(screen.getByRole('button', { name }));
  await card.findByRole('progressbar');
  expect(card.queryByText(/Overdue|Upcoming|Visit|Yet/)).toBeNull();
  await card.findByText('Could not be loaded');
  await card.findByText(answer);
});

it('brings the next visit although Home was left before that had come', async () => {
  const { boy } = await signInParent();
  await control.fault({ path: '/api/appointments', delay: 500, status: 500, times: 99 });
  openRoute('Tabbed');
  await waitFor(async () => expect(await control.calls('/api/appointments')).not.toHaveLength(0));
  notify(boy.token);
  await control.delete('/faults');
  await screen.findByText('Action needed before your visit');
});

it('ends its spinner without a baby', async () => {
  await signInParent();
  store.dispatch(BabyBook.setWhitelistedTokens([]));
  store.dispatch(BabyBook.setSelectedBabyID(null));
  openRoute(dashboard);
  await screen.findByText('My Baby');
  await screen.findByRole('button', { name: 'Submit Feedback' });
  expect(screen.queryByText('Contact My Doctor')).toBeNull();
});

it('asks for a score at the third opening, and hands on even a 0', async () => {
  await signInParent();
  store.dispatch(BabyBook.updateScreenViewCount({ type: 'dashboard' }));
  openRoute(dashboard);
  await screen.findByText('Contact My Doctor');
  expect(screen.queryByText(question)).toBeNull();
  act(() => navigationRef.goBack());

  await goTo(dashboard);
  await userEvent.click(await screen.findByRole('radio', { name: '0' }));
  await waitForRoute('profile/feedbackForm', { feedbackValue: 0, source: 'modaltrigger_dashboard' });
  expect(views()).toBe(4);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([
    'Start',
    dashboard,
    'profile/feedbackForm',
  ]);
});

it('asks for no score once another screen has', async () => {
  await signInParent();
  store.dispatch(BabyBook.updateScreenViewCount({ type: 'dashboard', count: 2 }));
  store.dispatch(BabyBook.updateScreenViewCount({ type: 'milestone' }));
  openRoute(dashboard);
  await screen.findByText('Contact My Doctor');
  expect([views(), screen.queryByText(question)]).toEqual([3, null]);
});

it('guards a draft, keeps it after a failure, and has it in the chat once', async () => {
  const { girl } = await signInParent();
  openRoute(dashboard);
  await press(/Contact My Doctor/);
  await userEvent.type(await screen.findByPlaceholderText('How can I help?'), ' She has a rash ');
  await userEvent.keyboard('{Escape}');
  await press('Keep Editing');

  await control.fault({ path: '/api/messages/send', status: 500 });
  await press('SEND');
  await screen.findByText('Unable to send message. Please try again later.');
  await press('SEND');
  // Pressed as it is found: the message is drawn anew when the sheet has closed, and soon goes.
  await waitFor(() => screen.getByRole('link', { name: 'View' }).click());
  await waitForRoute('Flow__Chat/ChatScreen', { selectedToken: girl.token });
  expect(await screen.findAllByText('She has a rash')).toHaveLength(1);
});

/** The clinic merges or archives it, and the app hears of it. */
async function takeOutOfUse(record?: TokenObject) {
  await control.post(`/records/${record?.token}`, { merged: true });
  await act(() => verifyAndGetTokenDetails(record).catch(() => {}));
}

/** Mia's doctor knows her by two records: she is opened with the first, and the clinic merges that into the second. */
async function openDouble() {
  const { records, girl, boy } = await signInParent();
  const double = getValidRecord(girl.token);
  const { doctor } = await verifyAndGetTokenDetails(double);
  await control.post(`/records/${boy.token}`, { doctor, patient: records.babies[0]?.patient });
  store.dispatch(DoctorPatientsList.removeToken(boy.token));
  await verifyAndGetTokenDetails(getValidRecord(boy.token));
  openRoute('Tabbed');
  return { double, heir: boy.token };
}

it('goes on with the record into which the clinic merges the open one, draft and all', async () => {
  const { double, heir } = await openDouble();
  await goTo(dashboard);
  await press(/Contact My Doctor/);
  await userEvent.type(await screen.findByPlaceholderText('How can I help?'), 'She has a rash');
  // An answer from before the merging that comes after it would take it back.
  await new Promise<void>((goOn) => void whenNetworkIdle(goOn));
  await control.post(`/records/${double?.token}`, { merged: true });
  await press('SEND');
  await screen.findByText('Unable to send message. Please try again later.');
  await waitFor(() => expect(isSelectedBaby(heir)).toBe(true));
  await press('SEND');
  await screen.findByText(/Message has been sent/);
  expect(await control.get(`/records/${heir}/messages`)).toContainEqual(
    expect.objectContaining({ msg: 'She has a rash' }),
  );
});

it('keeps there a weight that is typed meanwhile', async () => {
  const { double, heir } = await openDouble();
  await goTo('profile/growthdatainput');
  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '12.8');
  await press(/^Date of Measurement/);
  await press('Select');
  await takeOutOfUse(double);
  await press('Save');
  await screen.findByText('Measurements have been saved.');
  expect(await BabyBookService.getPatientGrowthData(heir)).toContainEqual(expect.objectContaining({ weight: 12.8 }));
});

it('keeps an archived child’s book, and offers no message there', async () => {
  const { girl } = await signInParent();
  openRoute(dashboard);
  await takeOutOfUse(getValidRecord(girl.token));
  await press(/Contact My Doctor/);
  await screen.findByText('This profile is archived or merged');
  expect(screen.queryByPlaceholderText('How can I help?')).toBeNull();
  screen.getByText('Mia Reyes');
});

it('leads to the doctor’s profile', async () => {
  const { records } = await signInParent();
  openRoute(dashboard);
  await press(/Contact My Doctor/);
  await press('View Full Profile');
  await waitForRoute('Flow__NativeBooking/DoctorProfile', { data: { usertag: records.babies[0]?.usertag } });
});

it.each([
  [30.9, 'Recently Added', 'Prescription'],
  [31.1, 'Most Recent Visit', 'Mar 2, 2026'],
])('with a file of %d days ago says "%s"', (days, label, status) => {
  const file = {
    msg: '',
    pagetype: 'prescription',
    received: new Date(getCurrentTime().valueOf() - days * 86_400_000).toISOString(),
  };
  expect(getCardTexts(file, { date: '2026-03-01T16:00:00.000Z' })).toEqual({ label, status });
});

it.each([
  [[100, 200], 500],
  [[400, 400], 200],
  [[], 1000],
])('after reports in steps of %j ms its event takes another %d ms', async (steps, rest) => {
  const clock = installFakeClock();
  const log = jest.fn();
  const { result } = renderHook(() => useDisposableMinMaxTimeout(log));
  for (const step of steps) {
    await clock.advance(step);
    result.current.resettableTimeout();
  }
  await clock.advance(rest - 1);
  expect(log).not.toHaveBeenCalled();
  await clock.advance(1);
  expect(log).toHaveBeenCalled();
  await clock.advance(2000);
  expect(log).toHaveBeenCalledTimes(1);
});
