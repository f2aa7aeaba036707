import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { pullDown } from '@test/drag';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getCurrentTime } from '@/core/clock';
import { selectBaby } from '@/modules/healthRecords/babies/selection';

import { useConsultationHistory } from './history/useConsultationHistory';

const summary = 'profile/lastconsultation/summary';
const details = '/api/babybook/consultationdetails';
const pages = '/api/babybook/pastconsultations';

const openHistory = (token: string) =>
  openRoute('profile/TabbedConsultationFiles', {
    token,
    currentState: 'ALLFILES',
    hideTopBar: true,
    hideTabMenu: true,
  });

it('shows a visit under its own baby’s name and age, whichever is selected', async () => {
  const { girl, boy } = await signInParent();
  selectBaby(boy.id);
  openRoute(summary, { token: girl.token, pqeid: `visit-${girl.token}-24` });
  await screen.findByText(/^Mia Reyes • 2 years & [12] days?$/);
  await screen.findByText(/^Questions from Dr\. (?!Dr\.)/);
  expect(screen.getByText('Ferrous sulfate drops, Ascorbic acid syrup')).toBeTruthy();
  expect(screen.getByText('Japanese Encephalitis')).toBeTruthy();
  expect(screen.queryByText(/How likely/)).toBeNull();

  // Her brother is behind with his vaccines.
  await press(/^Japanese Encephalitis/);
  await screen.findByText('At Birth');
  expect(screen.queryByText(/Overdue/)).toBeNull();
});

it.each([
  [summary, 'Attached Files'],
  ['profile/immunizationrecords', 'Japanese Encephalitis'],
  ['profile/lastconsultation/files', '2 tests requested'],
] as const)('%s tells of a visit that did not load, and tries again', async (route, content) => {
  const { girl } = await signInParent();
  await control.fault({ path: details, status: 500 });
  openRoute(route, { token: girl.token, pqeid: `visit-${girl.token}-24` });
  await screen.findByText('The consultation could not be loaded.');
  expect(screen.queryByText(/No vaccines|will go here/)).toBeNull();
  await press('Try again');
  await screen.findByText(content);
});

it('asks for feedback on yesterday’s visit, and leads to files beyond the third', async () => {
  const { girl } = await signInParent();
  const files = [1, 2, 3, 4, 5].map((number) => ({ uploadid: `${number}.pdf`, pagetype: 'text' }));
  const data = { pqeid: '1', date: getCurrentTime().subtract(1, 'day').toISOString(), files };
  await control.fault({ path: details, status: 200, body: { result: 1, data }, times: 2 });
  openRoute(summary, { token: girl.token, pqeid: '1' });
  await screen.findByText(/How likely/);
  expect(screen.queryByText('Immunization Records')).toBeNull();
  await userEvent.keyboard('{Escape}');
  await userEvent.click(screen.getByText('+2 more attached files'));
  await waitForRoute('profile/lastconsultation/files', { token: girl.token, pqeid: '1' });
});

it('makes up for a failed fetch with the next poll', async () => {
  const { girl } = await signInParent();
  await control.fault({ path: details, status: 500 });
  const clock = installFakeClock();
  openRoute('profile/immunizationrecords', { token: girl.token, pqeid: `visit-${girl.token}-0` });
  await screen.findByText(/when fetching consultation details/);
  await clock.advance(5000);
  await clock.advance(45_000);
  await screen.findByText('Hepatitis B');
});

it('lists appointments before past visits, whose rows lead on', async () => {
  const { girl } = await signInParent();
  openHistory(girl.token);
  await screen.findByText('Past Consultations');
  await screen.findByText('Upcoming Consultations');
  const headers = screen.getAllByRole('heading', { name: /Consultations$/ });
  expect(headers.map(({ textContent }) => textContent)).toEqual(['Upcoming Consultations', 'Past Consultations']);
  await press(/^Diagnosis.*Common cold/);
  await waitForRoute('profile/lastconsultation/files', { pqeid: `visit-${girl.token}-23` });
  await screen.findByText(/This is to certify that Mia Reyes/);
});

let history: ReturnType<typeof useConsultationHistory>;

function History({ token }: { token: string }) {
  history = useConsultationHistory(token);
  return null;
}

it('pages to the end, and starts over at a refresh, also one made while a page is on its way', async () => {
  const { girl } = await signInParent();
  openComponent(() => <History token={girl.token} />);
  const holds = (count: number) =>
    waitFor(() => {
      expect(history.isFetching).toBe(false);
      expect(history.data.filter(({ kind }) => kind === 'past')).toHaveLength(count);
    });
  for (const count of [10, 20, 25]) {
    await holds(count);
    act(() => history.onEndReached());
  }
  act(() => history.refresh());
  await holds(10);
  act(() => history.onEndReached());
  act(() => history.refresh());
  await holds(10);
  await control.fault({ path: pages, status: 404 });
  act(() => history.onEndReached());
  await waitFor(() => expect(history.hasFailed).toBe(true));
  act(() => history.refresh());
  await holds(10);
  expect(history.hasFailed).toBe(false);
  const offsets = (await control.calls(pages)).filter(({ query }) => query.includes(girl.token));
  expect(offsets.map(({ query }) => new URLSearchParams(query).get('offset')).join()).toBe('0,10,20,0,10,0,10,0');
});

it('says that there are no visits only when that was the answer', async () => {
  await signInParent();
  await control.fault({ path: pages, status: 500 });
  await control.fault({ path: pages, status: 200, body: { result: 1, data: [] } });
  openHistory('without-appointments');
  const problem = await screen.findByText('The consultations could not be loaded.');
  expect(screen.queryByText(/No past consultations yet/)).toBeNull();
  await pullDown(problem);
  await screen.findByText(/No past consultations yet/);
});
