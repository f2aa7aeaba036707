/*
 * Runs the app's screens against a sandbox back end and checks which analytics events they send.
 * Each test signs in a parent with two children, arranges data in the sandbox or the store, then
 * opens a route and uses it as a parent would. `sendEvent` is mocked, and its recorded calls are
 * what the helpers below search. The store and the mock outlive a single test, so both are reset
 * before each one.
 */
import '@/components/widgets/sheets/Sheet';

import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';
import { sendEvent } from '@/platform/reports/analytics';

// Only `sendEvent` is replaced. The rest of the module stays real, so the code that builds the
// parameters still runs.
jest.mock('@/platform/reports/analytics', () => ({
  ...jest.requireActual('@/platform/reports/analytics'),
  sendEvent: jest.fn(),
}));

/**
 * Matches by prefix, so a short name also collects every event whose name begins with it.
 */
const getEvents = (namePrefix: string) =>
  jest.mocked(sendEvent).mock.calls.filter(([name]) => name.startsWith(namePrefix));
/**
 * Retries until the events match in number and order, because `toMatchObject` compares the length
 * of arrays. Parameters that are not listed are ignored, so two expected objects mean exactly two
 * events with at least these values.
 */
const waitForEvents = (name: string, ...expectedParams: object[]) =>
  waitFor(() => expect(getEvents(name)).toMatchObject(expectedParams.map((params) => [name, params])));

beforeEach(() => {
  store.dispatch(System.SystemReset());
  // Calls left over from the previous test would break the exact count in `waitForEvents`.
  jest.mocked(sendEvent).mockClear();
});

it('logs the gender as a code for the banner on the Home screen, and as a word for the tour', async () => {
  const { girl, boy } = await signInParent();
  // The girl is taken out in the sandbox and in the store's list, which leaves the boy as the baby
  // that the banner introduces.
  await sandbox.post(`/babybook/${girl.token}/admitted`, { admitted: false });
  store.dispatch(BabyBook.setWhitelistedTokens([boy.token]));
  store.dispatch(BabyBook.setSelectedBabyID(null));
  openRoute('Tabbed');
  await press(/introduce you to Gabriel/);
  await press('Skip');

  const babyParams = { token: boy.token, age: 'bb:5m' };
  await waitForEvents('onboarding_home_tapped', { ...babyParams, gender: '0' });
  await waitForEvents('onboarding_babybook_load', { ...babyParams, gender: 'MALE', id: 'first_page' });
  await waitForEvents('onboarding_babybook_skip', { ...babyParams, gender: 'MALE', id: 'first_page' });
});

it('logs the baby and the preview that the card on the Home screen shows', async () => {
  const { girl, boy } = await signInParent();
  store.dispatch(BabyBook.setSelectedPreview('preview_growth'));
  openRoute('Tabbed');
  // Her card has to be on screen before the switch, or the first of the two expected events might
  // not be sent.
  await screen.findByText("Mia's Baby Book");
  act(() => selectBaby(boy.id));

  const status = 'selectedPreview: preview_growth';
  await waitForEvents(
    'babybook_preview',
    { token: girl.token, age: 'bb:26m', status },
    { token: boy.token, age: 'bb:5m', status },
  );
});

it('logs the data that the dashboard shows, without data of the previous baby', async () => {
  const { boy, records } = await signInParent();
  // With this weight the dashboard is expected to show "Monitor" for the boy. The girl has
  // "Normal", so a value left over from her would be noticed.
  await sandbox.post(`/babybook/${boy.token}/measurements`, { weight: 4 });
  openRoute('profile/dashboard');
  await screen.findByText('Normal');
  act(() => selectBaby(boy.id));
  // Waits for growth, vaccines and appointment alike, since the events below report all three.
  for (const text of ['Monitor', 'Overdue', 'Confirmed']) await screen.findByText(text);

  const babyParams = { token: boy.token, gender: '0', age: 'bb:5m', selectedDoctor: records.babies[1]?.usertag };
  const appointmentParams = { ...babyParams, status: 'appt:Queued', date: expect.stringMatching(/^appt:[12]d$/) };
  await press(/Contact My Doctor/);
  await press('View Messages');
  const status = expect.stringMatching(/^vax:Overdue__\d Months;files:empty;growth:Monitor;appt:Queued$/);
  await waitForEvents('contact_doctor_tap', { ...appointmentParams, status });
  await waitForEvents('contact_doctor_message', appointmentParams);

  await goTo('profile/dashboard');
  await press(/Action needed before your visit/);
  await waitForEvents('upcoming_consult_tap', { ...appointmentParams, source: 'dashboard' });
  await waitForEvents('appt_healthform_load', { token: boy.token, selectedDoctor: babyParams.selectedDoctor });
});

it('logs which chart is shared, and the growth status that the dashboard has shown', async () => {
  const { girl } = await signInParent();
  openRoute('profile/dashboard');
  await press(/Normal/);
  await userEvent.click(await screen.findByRole('tab', { name: 'Weight' }));
  await press('Share');
  await waitForEvents('growth_share', { token: girl.token, status: 'growth:Normal', type: 'vt:weight' });
});

it('logs how the parent adds and deletes a measurement, even if deleting fails', async () => {
  const { girl } = await signInParent();
  // Without measurements the first `growth_screen` event has to report `growth:Empty`.
  await sandbox.post(`/babybook/${girl.token}/clear`);
  const babyParams = { token: girl.token, gender: '1', age: 'bb:26m' };
  const measurementParams = {
    ...babyParams,
    date: expect.stringMatching(/Z$/),
    status: expect.stringMatching(/^-?[01]d$/),
  };
  openRoute('profile/growthcharts', { type: 'weight', source: 'consult_summary' });
  await press('Add Measurements');
  await waitForEvents('growth_add', { ...babyParams, name: 'weight', date: null, status: null });

  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '12');
  await press(/^Date of Measurement/);
  await press('Select');
  await userEvent.click(screen.getByText('Save'));
  await waitForEvents('growth_save', { ...measurementParams, name: 'A', type: 'insert' });
  const screenParams = { ...babyParams, source: 'consult_summary', status: 'growth:Empty' };
  // The second event follows the save. Only the count is awaited here, as just the first event is
  // checked in detail.
  await waitFor(() => expect(getEvents('growth_screen')).toHaveLength(2));
  expect(getEvents('growth_screen')[0]?.[1]).toMatchObject({ ...screenParams, date: null, type: null });

  await userEvent.click(await screen.findByText('VIEW ALL GROWTH LOGS'));
  await waitForRoute('profile/growthhistory');
  await userEvent.click((await screen.findAllByText('12 kg')).at(-1) as HTMLElement);
  // The deletion now fails with status 500, yet `growth_delete` is still expected.
  await sandbox.addFault({ path: '/api/babybook/patient/growthdata', method: 'DELETE', status: 500 });
  await userEvent.click(await screen.findByText('Delete'));
  await screen.findByText('Delete entry?');
  // "Delete" is also on the screen behind the dialog, so the last match is the one that confirms.
  await userEvent.click(screen.getAllByText('Delete').at(-1) as HTMLElement);
  await waitForEvents('growth_delete', measurementParams);
  await waitForEvents('growth_list', { ...babyParams, source: 'growth_screen', type: 'vt:weight' });
});
