import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getServerTime } from '@/core/serverTime';
import { System } from '@/core/slices/system';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { Booking } from '@/modules/directory/slice';
import type { BookingFilters } from '@/modules/directory/types';

const searchEndpoint = { host: 'directory', path: '/api/directory/getdoctors' } as const;
const findDoctorCard = async (doctorName: RegExp) => within(await screen.findByRole('group', { name: doctorName }));
const pressButton = async (name: string | RegExp, container: Pick<typeof screen, 'findByRole'> = screen) =>
  userEvent.click(await container.findByRole('button', { name }));
const getDoctorNames = () => screen.queryAllByRole('group').map((card) => card.getAttribute('aria-label'));

async function openResults(filters: BookingFilters, routeParams?: object) {
  await signIn();
  store.dispatch(Booking.updateFilters({ filters }));
  openRoute(ScreenNames.SearchResults, routeParams);
}

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  await sandbox.post('/directory/available', { usertag: 'rvillare', available: false });
});

test('a tab restricts the results, and the search bar only keeps its text while it belongs to the filters', async () => {
  await openResults({ userTagList: ['pdizon', 'cmanalo'], seed: 5 }, { searchText: 'Two doctors' });
  const dizonCard = await findDoctorCard(/Dizon/);
  expect(dizonCard.getByText('MD, FPDS - Dermatology')).toBeVisible();
  expect(dizonCard.getByText('Fee: ₱800.00 - 1,000.00')).toBeVisible();
  expect(dizonCard.getByRole('img', { name: 'Online: no' })).toBeVisible();

  await userEvent.click(screen.getByRole('tab', { name: 'Online' }));
  await waitFor(() => expect(getDoctorNames()).toEqual(['Dr. Cristina Ilagan Manalo']));
  expect(screen.getByText(/We found/)).toHaveTextContent('We found 1 doctor(s)');
  expect(store.getState().Booking.filters.seed).toBeUndefined();
  expect(screen.getByText('Two doctors')).toBeVisible();

  const specializations = ['Obstetrics and Gynecology', 'Infectious Diseases'];
  act(() => openSearchResults({ usertag: 'pdizon', specializations }));
  await screen.findByText('No doctors match your search.');
  expect(screen.getByText('Obstetrics and Gynecology, Infectious Di...')).toBeVisible();
  expect(screen.getByText(/Type keywords/)).toBeVisible();
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('All');

  await goTo(ScreenNames.SavedDoctors);
  act(() => openSearchResults({ usertag: 'pdizon' }, { searchText: 'Dizon' }));
  await findDoctorCard(/Dizon/);
  expect(screen.getByRole('button', { name: 'Search: Dizon' })).toBeVisible();
  expect(getOpenRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});

test('the earliest schedule is fetched again on the next day. If that fails, the previous results stay visible', async () => {
  await sandbox.post('/clock', { set: '2031-05-01T16:30:00.000Z' });
  await sandbox.post('/directory/away', { usertag: 'rvillare', day: '2031-05-02' });
  await getServerTime();
  await openResults({ usertag: 'rvillare' });
  await screen.findByText(/Tomorrow, 9:00 AM/);

  await sandbox.post('/directory/away', { usertag: 'rvillare', day: '2031-05-03' });
  await sandbox.moveClock(24 * 3_600_000);
  await sandbox.addFault({ ...searchEndpoint, status: 503 });
  await act(() => getServerTime());
  await screen.findByText('The latest results could not be loaded.');
  expect(screen.getByText(/Today, 9:00 AM/)).toBeVisible();
  await pressButton('Try again');
  await screen.findByText(/Tomorrow, 9:00 AM/);
  expect(screen.queryByText(/Today/)).toBeNull();
  await sandbox.post('/clock', { set: new Date().toISOString() });
  await act(() => getServerTime());
});

test('items that are selected with a filter button restrict the results', async () => {
  await openResults({ userTagList: ['pdizon', 'cmanalo'] });
  await findDoctorCard(/Manalo/);
  await pressButton('Specialty');
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Dermatology' }));
  await pressButton('Select (1)');
  await waitFor(() => expect(getDoctorNames()).toEqual(['Dr. Patricia Sarmiento Dizon']));
  expect(screen.getByRole('button', { name: 'Dermatology' })).toBeVisible();
});

test('the results of a link do not show the text of the previous search', async () => {
  await openResults({ name: 'Dizon' }, { searchText: 'Dizon' });
  await screen.findByRole('button', { name: 'Search: Dizon' });
  await goTo(ScreenNames.LinkingDoctorSearch, { isSearch: true, locations: 'Quezon City' });
  await screen.findByRole('button', { name: 'Location: Quezon City' });
  await screen.findByText(/We found/);
  expect(screen.getByText(/Type keywords/)).toBeVisible();
  expect(getOpenRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});

test('after an error, the patient can repeat the search', async () => {
  await sandbox.addFault({ ...searchEndpoint, status: 503 });
  await openResults({ usertag: 'pdizon' });
  await screen.findByText('Failed to search. Please try again');
  expect(screen.queryByText(/We found/)).toBeNull();
  await pressButton('RELOAD');
  await findDoctorCard(/Dizon/);
});

test.each([
  ['lsantos', 'Book Appointment', { usertag: 'bayanihn', fromSearch: true, _referrer: 'CHATBOTRECOMMENDEDSPECIALTY' }],
  [
    'rvillare',
    /available now/,
    { usertag: 'rvillare', isConsultNow: true, campaignID: 'ondemandvideoconsult-internal' },
  ],
])(
  'for the doctor %s, the button %s saves the details in the store and opens the booking form',
  async (usertag, button, formParams) => {
    await sandbox.post('/directory/available', { usertag: 'rvillare' });
    await openResults({ usertag }, { _bookingSession: 'chat', _recommendedSpecializations: [{ specialty: 'FAMILY' }] });
    await pressButton(button, await findDoctorCard(/Dr/));
    await waitForRoute('FormScreen', { formType: 'BookingAppointment', _bookingSession: 'chat', ...formParams });
    expect(store.getState().Booking.doctorData[formParams.usertag]?.clinics?.length).toBeGreaterThan(0);
  },
);

test('the booking form does not open if the doctor takes no bookings or the patient has left the screen', async () => {
  await openResults({ userTagList: ['emagsino', 'mtolenti'] });
  await pressButton('Book Appointment', await findDoctorCard(/Magsino/));
  await screen.findByText('Doctor is currently unavailable.');

  await sandbox.addFault({ path: '/api/doctor/mtolenti', delay: 1000 });
  await pressButton('Book Appointment', await findDoctorCard(/Tolentino/));
  await goTo(ScreenNames.SavedDoctors);
  await waitFor(() => expect(store.getState().Booking.doctorData.mtolenti).toBeDefined());
  await screen.findByText('You have no saved doctors!');
  expect(getOpenRouteNames()).not.toContain('FormScreen');
});

test('the doctor who was saved last comes first, and a doctor is only removed after a confirmation', async () => {
  await openResults({ usertag: 'pdizon' });
  const manaloSavedEarlier = { usertag: 'cmanalo', dateAdded: 100 };
  act(() => void store.dispatch(ActionCreators.DoctorPatientsList.addSavedDoctor(manaloSavedEarlier)));
  await pressButton('Save doctor', await findDoctorCard(/Dizon/));
  await sandbox.addFault({ ...searchEndpoint, status: 'drop' });
  await pressButton('Saved doctors');
  await pressButton('Retry');
  await waitFor(() => expect(getDoctorNames()).toEqual(['Dr. Patricia Sarmiento Dizon', 'Dr. Cristina Ilagan Manalo']));

  for (const modalButton of ['No, continue', 'Yes, remove']) {
    await pressButton('Remove saved doctor', await findDoctorCard(/Dizon/));
    await pressButton(modalButton);
  }
  await waitFor(() => expect(getDoctorNames()).toEqual(['Dr. Cristina Ilagan Manalo']));
});

test('results of the health assistant stay linked to its session after filtering, but not after a new search', async () => {
  const assistantParams = { _bookingSession: 'chat', _recommendedSpecializations: [{ specialty: 'FAMILY' }] };
  await openResults({ usertag: 'pdizon', OnDemandCampaignId: 'c' }, assistantParams);
  await pressButton('More filters');
  await pressButton('Apply Filters');
  await waitForRoute(ScreenNames.SearchResults, assistantParams);

  await pressButton(/Type keywords/);
  await userEvent.type(await screen.findByPlaceholderText(/Search by name/), 'Dizon{Enter}');
  await waitForRoute(ScreenNames.SearchResults, { _bookingSession: undefined, _recommendedSpecializations: undefined });
  await findDoctorCard(/Dizon/);
});
