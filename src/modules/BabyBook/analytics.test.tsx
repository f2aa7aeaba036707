import '@/components/widgets/sheets/Sheet';

import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';
import { sendEvent } from '@/platform/reports/analytics';

jest.mock('@/platform/reports/analytics', () => ({
  ...jest.requireActual('@/platform/reports/analytics'),
  sendEvent: jest.fn(),
}));

const events = (start: string) => jest.mocked(sendEvent).mock.calls.filter(([name]) => name.startsWith(start));
const logs = (name: string, ...each: object[]) =>
  waitFor(() => expect(events(name)).toMatchObject(each.map((parameters) => [name, parameters])));

beforeEach(() => {
  store.dispatch(System.SystemReset());
  jest.mocked(sendEvent).mockClear();
});

it('tells of the invitation by the code of the sex, and of the tour by its word', async () => {
  const { girl, boy } = await signInParent();
  await control.post(`/babybook/${girl.token}/admitted`, { admitted: false });
  store.dispatch(BabyBook.setWhitelistedTokens([boy.token]));
  store.dispatch(BabyBook.setSelectedBabyID(null));
  openRoute('Tabbed');
  await press(/introduce you to Gabriel/);
  await press('Skip');

  const baby = { token: boy.token, age: 'bb:5m' };
  await logs('onboarding_home_tapped', { ...baby, gender: '0' });
  await logs('onboarding_babybook_load', { ...baby, gender: 'MALE', id: 'first_page' });
  await logs('onboarding_babybook_skip', { ...baby, gender: 'MALE', id: 'first_page' });
});

it('names the baby that the card shows, with its preview', async () => {
  const { girl, boy } = await signInParent();
  store.dispatch(BabyBook.setSelectedPreview('preview_growth'));
  openRoute('Tabbed');
  await screen.findByText("Mia's Baby Book");
  act(() => selectBaby(boy.id));

  const status = 'selectedPreview: preview_growth';
  await logs(
    'babybook_preview',
    { token: girl.token, age: 'bb:26m', status },
    { token: boy.token, age: 'bb:5m', status },
  );
});

it('describes the dashboard as it stands, with nothing of the baby before', async () => {
  const { boy, records } = await signInParent();
  await control.post(`/babybook/${boy.token}/measurements`, { weight: 4 });
  openRoute('profile/dashboard');
  await screen.findByText('Normal');
  act(() => selectBaby(boy.id));
  for (const text of ['Monitor', 'Overdue', 'Confirmed']) await screen.findByText(text);

  const baby = { token: boy.token, gender: '0', age: 'bb:5m', selectedDoctor: records.babies[1]?.usertag };
  const visit = { ...baby, status: 'appt:Queued', date: expect.stringMatching(/^appt:[12]d$/) };
  await press(/Contact My Doctor/);
  await press('View Messages');
  const status = expect.stringMatching(/^vax:Overdue__\d Months;files:empty;growth:Monitor;appt:Queued$/);
  await logs('contact_doctor_tap', { ...visit, status });
  await logs('contact_doctor_message', visit);

  await goTo('profile/dashboard');
  await press(/Action needed before your visit/);
  await logs('upcoming_consult_tap', { ...visit, source: 'dashboard' });
  await logs('appt_healthform_load', { token: boy.token, selectedDoctor: baby.selectedDoctor });
});

it('tells which chart is shared, with the state that the dashboard gave', async () => {
  const { girl } = await signInParent();
  openRoute('profile/dashboard');
  await press(/Normal/);
  await userEvent.click(await screen.findByRole('tab', { name: 'Weight' }));
  await press('Share');
  await logs('growth_share', { token: girl.token, status: 'growth:Normal', type: 'vt:weight' });
});

it('follows a measurement from the empty chart to the history, failures too', async () => {
  const { girl } = await signInParent();
  await control.post(`/babybook/${girl.token}/clear`);
  const baby = { token: girl.token, gender: '1', age: 'bb:26m' };
  const today = { ...baby, date: expect.stringMatching(/Z$/), status: expect.stringMatching(/^-?[01]d$/) };
  openRoute('profile/growthcharts', { type: 'weight', source: 'consult_summary' });
  await press('Add Measurements');
  await logs('growth_add', { ...baby, name: 'weight', date: null, status: null });

  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '12');
  await press(/^Date of Measurement/);
  await press('Select');
  await userEvent.click(screen.getByText('Save'));
  await logs('growth_save', { ...today, name: 'A', type: 'insert' });
  const view = { ...baby, source: 'consult_summary', status: 'growth:Empty' };
  await waitFor(() => expect(events('growth_screen')).toHaveLength(2));
  expect(events('growth_screen')[0]?.[1]).toMatchObject({ ...view, date: null, type: null });

  await userEvent.click(await screen.findByText('VIEW ALL GROWTH LOGS'));
  await waitForRoute('profile/growthhistory');
  await userEvent.click((await screen.findAllByText('12 kg')).at(-1) as HTMLElement);
  await control.fault({ path: '/api/babybook/patient/growthdata', method: 'DELETE', status: 500 });
  await userEvent.click(await screen.findByText('Delete'));
  await screen.findByText('Delete entry?');
  await userEvent.click(screen.getAllByText('Delete').at(-1) as HTMLElement);
  await logs('growth_delete', today);
  await logs('growth_list', { ...baby, source: 'growth_screen', type: 'vt:weight' });
});
