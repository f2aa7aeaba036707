import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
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

const search = { host: 'directory', path: '/api/directory/getdoctors' } as const;
const card = async (name: RegExp) => within(await screen.findByRole('group', { name }));
const press = async (name: string | RegExp, where: Pick<typeof screen, 'findByRole'> = screen) =>
  userEvent.click(await where.findByRole('button', { name }));
const shown = () => screen.queryAllByRole('group').map((one) => one.getAttribute('aria-label'));

async function open(filters: BookingFilters, params?: object) {
  await signIn();
  store.dispatch(Booking.updateFilters({ filters }));
  openRoute(ScreenNames.SearchResults, params);
}

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  await control.post('/directory/available', { usertag: 'rvillare', available: false });
});

test('a tab narrows the list, and the bar keeps only words that the filters stand for', async () => {
  await open({ userTagList: ['pdizon', 'cmanalo'], seed: 5 }, { searchText: 'Two doctors' });
  const dizon = await card(/Dizon/);
  expect(dizon.getByText('MD, FPDS - Dermatology')).toBeVisible();
  expect(dizon.getByText('Fee: ₱800.00 - 1,000.00')).toBeVisible();
  expect(dizon.getByRole('img', { name: 'Online: no' })).toBeVisible();

  await userEvent.click(screen.getByRole('tab', { name: 'Online' }));
  await waitFor(() => expect(shown()).toEqual(['Dr. Cristina Ilagan Manalo']));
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
  await card(/Dizon/);
  expect(screen.getByRole('button', { name: 'Search: Dizon' })).toBeVisible();
  expect(openRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});

test('the earliest schedule names its day by today, and is asked for again on the next one, which may fail', async () => {
  await control.post('/clock', { set: '2031-05-01T16:30:00.000Z' });
  await control.post('/directory/away', { usertag: 'rvillare', day: '2031-05-02' });
  await getServerTime();
  await open({ usertag: 'rvillare' });
  await screen.findByText(/Tomorrow, 9:00 AM/);

  await control.post('/directory/away', { usertag: 'rvillare', day: '2031-05-03' });
  await control.moveClock(24 * 3_600_000);
  await control.fault({ ...search, status: 503 });
  await act(() => getServerTime());
  await screen.findByText('The latest results could not be loaded.');
  expect(screen.getByText(/Today, 9:00 AM/)).toBeVisible();
  await press('Try again');
  await screen.findByText(/Tomorrow, 9:00 AM/);
  expect(screen.queryByText(/Today/)).toBeNull();
  await control.post('/clock', { set: new Date().toISOString() });
  await act(() => getServerTime());
});

test('what is chosen behind a pill narrows the list', async () => {
  await open({ userTagList: ['pdizon', 'cmanalo'] });
  await card(/Manalo/);
  await press('Specialty');
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Dermatology' }));
  await press('Select (1)');
  await waitFor(() => expect(shown()).toEqual(['Dr. Patricia Sarmiento Dizon']));
  expect(screen.getByRole('button', { name: 'Dermatology' })).toBeVisible();
});

test('a link’s results do not stand under the words of an earlier search', async () => {
  await open({ name: 'Dizon' }, { searchText: 'Dizon' });
  await screen.findByRole('button', { name: 'Search: Dizon' });
  await goTo(ScreenNames.LinkingDoctorSearch, { isSearch: true, locations: 'Quezon City' });
  await screen.findByRole('button', { name: 'Location: Quezon City' });
  await screen.findByText(/We found/);
  expect(screen.getByText(/Type keywords/)).toBeVisible();
  expect(openRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});

test('a failed search can be repeated', async () => {
  await control.fault({ ...search, status: 503 });
  await open({ usertag: 'pdizon' });
  await screen.findByText('Failed to search. Please try again');
  expect(screen.queryByText(/We found/)).toBeNull();
  await press('RELOAD');
  await card(/Dizon/);
});

test.each([
  ['lsantos', 'Book Appointment', { usertag: 'bayanihn', fromSearch: true, _referrer: 'CHATBOTRECOMMENDEDSPECIALTY' }],
  [
    'rvillare',
    /available now/,
    { usertag: 'rvillare', isConsultNow: true, campaignID: 'ondemandvideoconsult-internal' },
  ],
])('%s is booked by "%s", with the details in the store', async (usertag, button, params) => {
  await control.post('/directory/available', { usertag: 'rvillare' });
  await open({ usertag }, { _bookingSession: 'chat', _recommendedSpecializations: [{ specialty: 'FAMILY' }] });
  await press(button, await card(/Dr/));
  await waitForRoute('FormScreen', { formType: 'BookingAppointment', _bookingSession: 'chat', ...params });
  expect(store.getState().Booking.doctorData[params.usertag]?.clinics?.length).toBeGreaterThan(0);
});

test('no form opens for a doctor without bookings, nor once the patient has gone on', async () => {
  await open({ userTagList: ['emagsino', 'mtolenti'] });
  await press('Book Appointment', await card(/Magsino/));
  await screen.findByText('Doctor is currently unavailable.');

  await control.fault({ path: '/api/doctor/mtolenti', delay: 1000 });
  await press('Book Appointment', await card(/Tolentino/));
  await goTo(ScreenNames.SavedDoctors);
  await waitFor(() => expect(store.getState().Booking.doctorData.mtolenti).toBeDefined());
  await screen.findByText('You have no saved doctors!');
  expect(openRouteNames()).not.toContain('FormScreen');
});

test('saved doctors are listed newest first, and removed only after a yes', async () => {
  await open({ usertag: 'pdizon' });
  act(
    () => void store.dispatch(ActionCreators.DoctorPatientsList.addSavedDoctor({ usertag: 'cmanalo', dateAdded: 100 })),
  );
  await press('Save doctor', await card(/Dizon/));
  await control.fault({ ...search, status: 'drop' });
  await press('Saved doctors');
  await press('Retry');
  await waitFor(() => expect(shown()).toEqual(['Dr. Patricia Sarmiento Dizon', 'Dr. Cristina Ilagan Manalo']));

  for (const answer of ['No, continue', 'Yes, remove']) {
    await press('Remove saved doctor', await card(/Dizon/));
    await press(answer);
  }
  await waitFor(() => expect(shown()).toEqual(['Dr. Cristina Ilagan Manalo']));
});

test('only a narrowed list stays the health assistant’s, not the patient’s own search', async () => {
  const assistant = { _bookingSession: 'chat', _recommendedSpecializations: [{ specialty: 'FAMILY' }] };
  await open({ usertag: 'pdizon', OnDemandCampaignId: 'c' }, assistant);
  await press('More filters');
  await press('Apply Filters');
  await waitForRoute(ScreenNames.SearchResults, assistant);

  await press(/Type keywords/);
  await userEvent.type(await screen.findByPlaceholderText(/Search by name/), 'Dizon{Enter}');
  await waitForRoute(ScreenNames.SearchResults, { _bookingSession: undefined, _recommendedSpecializations: undefined });
  await card(/Dizon/);
});
