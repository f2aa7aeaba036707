import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { getReferenceData } from '../service';
import { Booking } from '../slice';

beforeEach(() => signIn());

test('in place of an inactive doctor, others of the known specialties are searched', async () => {
  await getReferenceData();
  store.dispatch(Booking.updateFilters({ filters: { name: 'Reyes', usertag: 'reyes', fee: 900 } }));
  openRoute('Modal__InactiveDoctor', { specializations: ['Alchemy', 'Cardiology'] });
  await userEvent.click(screen.getByRole('button', { name: 'Find another provider' }));
  await waitForRoute(ScreenNames.SearchResults);
  const specializations = [expect.objectContaining({ name: 'Cardiology' })];
  expect(store.getState().Booking.filters).toEqual({ fee: 900, specializations });
});

test('of several referred doctors the chosen one opens, though another is unknown', async () => {
  openRoute('Modal__ReferralSelectDoctor', { usertags: ['nobody', 'rvillare'] });
  await userEvent.click(await screen.findByRole('radio', { name: /Villareal/ }));
  await userEvent.click(screen.getByRole('button', { name: 'Choose' }));
  await waitForRoute(ScreenNames.DoctorProfile, { data: { usertag: 'rvillare' } });
});

test.each([
  ['is booked at once', { usertags: ['rvillare'], forBooking: true }, ['FormScreen']],
  ['who has left is said to be inactive', { usertags: ['nobody'] }, ['Modal__InactiveDoctor']],
  ['who can’t be looked up leaves no spinner', { usertags: ['rvillare'] }, []],
])('the one referred doctor %s', async (_, params, above) => {
  if (!above.length) await control.fault({ host: 'directory', path: '/api/directory/getdoctors', status: 400 });
  openRoute('Modal__ReferralSelectDoctor', params);
  await waitFor(() => expect(openRouteNames()).toEqual(['Start', ...above]));
});
