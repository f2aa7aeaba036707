/*
 * Opens the directory's modals by route, with a signed-in patient, and checks where they lead. The
 * tests press the buttons as a patient would, then compare the open routes or the search filters
 * in the store.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { getReferenceData } from '../service';
import { Booking } from '../slice';

beforeEach(() => signIn());

test('for an inactive doctor, suggests a search for doctors with the same specialties', async () => {
  // Loads the specialty list first. Without it, the modal couldn't rule out "Alchemy" and would
  // keep that name.
  await getReferenceData();
  store.dispatch(Booking.updateFilters({ filters: { name: 'Reyes', usertag: 'reyes', fee: 900 } }));
  openRoute('Modal__InactiveDoctor', { specializations: ['Alchemy', 'Cardiology'] });
  await userEvent.click(screen.getByRole('button', { name: 'Find another provider' }));
  await waitForRoute(ScreenNames.SearchResults);
  const specializations = [expect.objectContaining({ name: 'Cardiology' })];
  // The name and usertag of the earlier search are gone, the fee remains, and only the known
  // specialty is added.
  expect(store.getState().Booking.filters).toEqual({ fee: 900, specializations });
});

test('opens the selected doctor of a referral, even if the directory doesn’t have another one', async () => {
  openRoute('Modal__ReferralSelectDoctor', { usertags: ['nobody', 'rvillare'] });
  await userEvent.click(await screen.findByRole('radio', { name: /Villareal/ }));
  await userEvent.click(screen.getByRole('button', { name: 'Choose' }));
  await waitForRoute(ScreenNames.DoctorProfile, { data: { usertag: 'rvillare' } });
});

// The last column lists the routes expected above the start screen. An empty list means that the
// modal has closed itself.
test.each([
  ['opens the booking form', { usertags: ['rvillare'], forBooking: true }, ['FormScreen']],
  ['says that a missing doctor is inactive', { usertags: ['nobody'] }, ['Modal__InactiveDoctor']],
  ['closes if the doctor can’t be fetched', { usertags: ['rvillare'] }, []],
])('a referral with only one doctor %s', async (_, params, expectedRoutes) => {
  const shouldFail = expectedRoutes.length === 0;
  // Must be set before the route opens, because the modal starts fetching immediately.
  if (shouldFail) await sandbox.addFault({ host: 'directory', path: '/api/directory/getdoctors', status: 400 });
  openRoute('Modal__ReferralSelectDoctor', params);
  // Compares the whole list of routes, so it also proves that the referral modal is no longer open
  // below the new screen.
  await waitFor(() => expect(getOpenRouteNames()).toEqual(['Start', ...expectedRoutes]));
});
