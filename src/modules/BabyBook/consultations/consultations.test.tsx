import { installFakeClock } from '@test/clock';
import { pullDown } from '@test/drag';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getCurrentTime } from '@/core/clock';
import { selectBaby } from '@/modules/healthRecords/babies/selection';

import { useConsultationHistory } from './history/useConsultationHistory';

const summaryRoute = 'profile/lastconsultation/summary';
const filesRoute = 'profile/lastconsultation/files';
const detailsPath = '/api/babybook/consultationdetails';
const pastConsultationsPath = '/api/babybook/pastconsultations';

const openHistory = (token: string) =>
  openRoute('profile/TabbedConsultationFiles', {
    token,
    currentState: 'ALLFILES',
    hideTopBar: true,
    hideTabMenu: true,
  });

it('shows the baby of the consultation, even if another baby is selected', async () => {
  const { girl, boy } = await signInParent();
  selectBaby(boy.id);
  openRoute(summaryRoute, { token: girl.token, pqeid: `visit-${girl.token}-24` });
  await screen.findByText(/^Mia Reyes • 2 years & [12] days?$/);
  await screen.findByText(/^Questions from Dr\. (?!Dr\.)/);
  expect(screen.getByText('Ferrous sulfate drops, Ascorbic acid syrup')).toBeTruthy();
  expect(screen.getByText('Japanese Encephalitis')).toBeTruthy();
  expect(screen.queryByText(/How likely/)).toBeNull();

  // Only the boy has overdue vaccines.
  await press(/^Japanese Encephalitis/);
  await screen.findByText('At Birth');
  expect(screen.queryByText(/Overdue/)).toBeNull();
});

it.each([
  [summaryRoute, 'Attached Files'],
  ['profile/immunizationrecords', 'Japanese Encephalitis'],
  [filesRoute, '2 tests requested'],
] as const)('%s shows an error if the consultation could not be loaded, and retries', async (route, content) => {
  const { girl } = await signInParent();
  await sandbox.addFault({ path: detailsPath, status: 500 });
  openRoute(route, { token: girl.token, pqeid: `visit-${girl.token}-24` });
  await screen.findByText('The consultation could not be loaded.');
  expect(screen.queryByText(/No vaccines|will go here/)).toBeNull();
  await press('Try again');
  await screen.findByText(content);
});

it('asks for feedback on the day after a consultation, and links to the files that are not on the summary', async () => {
  const { girl } = await signInParent();
  const files = [1, 2, 3, 4, 5].map((number) => ({ uploadid: `${number}.pdf`, pagetype: 'text' }));
  const data = { pqeid: '1', date: getCurrentTime().subtract(1, 'day').toISOString(), files };
  await sandbox.addFault({ path: detailsPath, status: 200, body: { result: 1, data }, times: 2 });
  openRoute(summaryRoute, { token: girl.token, pqeid: '1' });
  await screen.findByText(/How likely/);
  expect(screen.queryByText('Immunization Records')).toBeNull();
  await userEvent.keyboard('{Escape}');
  await userEvent.click(screen.getByText('+2 more attached files'));
  await waitForRoute(filesRoute, { token: girl.token, pqeid: '1' });
});

it('shows the consultation after a failed fetch as soon as a later one succeeds', async () => {
  const { girl } = await signInParent();
  await sandbox.addFault({ path: detailsPath, status: 500 });
  const clock = installFakeClock();
  openRoute('profile/immunizationrecords', { token: girl.token, pqeid: `visit-${girl.token}-0` });
  await screen.findByText(/when fetching consultation details/);
  await clock.advance(5000);
  await clock.advance(45_000);
  await screen.findByText('Hepatitis B');
});

it('lists appointments before past consultations, and opens the files of a consultation', async () => {
  const { girl } = await signInParent();
  openHistory(girl.token);
  await screen.findByText('Past Consultations');
  await screen.findByText('Upcoming Consultations');
  const headers = screen.getAllByRole('heading', { name: /Consultations$/ });
  expect(headers.map(({ textContent }) => textContent)).toEqual(['Upcoming Consultations', 'Past Consultations']);
  await press(/^Diagnosis.*Common cold/);
  await waitForRoute(filesRoute, { pqeid: `visit-${girl.token}-23` });
  await screen.findByText(/This is to certify that Mia Reyes/);
});

let history: ReturnType<typeof useConsultationHistory>;

function HistoryHookHost({ token }: { token: string }) {
  history = useConsultationHistory(token);
  return null;
}

it('fetches all pages, and starts again after a refresh, even if a page is in flight', async () => {
  const { girl } = await signInParent();
  openComponent(() => <HistoryHookHost token={girl.token} />);
  const waitForPastConsultations = (count: number) =>
    waitFor(() => {
      expect(history.isFetching).toBe(false);
      expect(history.rows.filter(({ category }) => category === 'past')).toHaveLength(count);
    });
  for (const count of [10, 20, 25]) {
    await waitForPastConsultations(count);
    act(() => history.onEndReached());
  }
  act(() => history.refresh());
  await waitForPastConsultations(10);
  act(() => history.onEndReached());
  act(() => history.refresh());
  await waitForPastConsultations(10);
  await sandbox.addFault({ path: pastConsultationsPath, status: 404 });
  act(() => history.onEndReached());
  await waitFor(() => expect(history.hasFailed).toBe(true));
  act(() => history.refresh());
  await waitForPastConsultations(10);
  expect(history.hasFailed).toBe(false);
  const requests = (await sandbox.getRequests(pastConsultationsPath)).filter(({ query }) => query.includes(girl.token));
  const offsets = requests.map(({ query }) => new URLSearchParams(query).get('offset'));
  expect(offsets.join()).toBe('0,10,20,0,10,0,10,0');
});

it('says that there are no past consultations only after they have been loaded', async () => {
  await signInParent();
  await sandbox.addFault({ path: pastConsultationsPath, status: 500 });
  await sandbox.addFault({ path: pastConsultationsPath, status: 200, body: { result: 1, data: [] } });
  openHistory('without-appointments');
  const errorMessage = await screen.findByText('The consultations could not be loaded.');
  expect(screen.queryByText(/No past consultations yet/)).toBeNull();
  await pullDown(errorMessage);
  await screen.findByText(/No past consultations yet/);
});
