import { control } from '@test/control';
import { openApp, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { Booking } from '@/modules/directory/slice';

const matches = { host: 'directory', path: '/api/publicdirectory/v2/referencedatamatch' } as const;
const lists = { host: 'directory', path: '/api/publicdirectory/v2/referencedata' } as const;
const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
const row = (name: RegExp) => screen.findByRole('button', { name });
const filters = () => store.getState().Booking.filters;

beforeEach(() => {
  store.dispatch({ type: 'system/reset' });
  return signIn();
});

test('opened from Home, it takes what is typed without another press', async () => {
  await openApp();
  await press(/^Search by name/);
  await row(/^Allergology/);
  expect(screen.getByLabelText('Search by name, clinic, specialty')).toHaveFocus();
});

test.each([
  ['cardio', /^Cardiology ?SPECIALTY/, { specializations: [{ name: 'Cardiology' }] }, undefined],
  ['quezon', /^Quezon City ?LOCATION/, { locations: [{ uri: expect.any(String) }] }, 'Quezon City'],
  ['villareal', /Villareal.*DOCTOR/, { usertag: 'rvillare' }, expect.stringContaining('Villareal')],
  ['reyes', /Doctors named: reyes/, { name: 'reyes' }, 'reyes'],
])('right after the start, "%s" leads to a fresh search', async (searchText, name, expected, shown) => {
  store.dispatch(Booking.updateFilters({ filters: { fee: 500 } }));
  openRoute(ScreenNames.DoctorSearch, { searchText });
  await userEvent.click(await row(name));
  await waitForRoute(ScreenNames.SearchResults, { searchText: shown });
  expect(filters()).toMatchObject(expected);
  expect(filters().fee).toBeUndefined();
});

test('without the lists a picked specialty still narrows the search', async () => {
  await control.fault({ ...lists, status: 500, times: 2 });
  openRoute(ScreenNames.DoctorSearch, { searchText: 'cardio' });
  await userEvent.click(await row(/^Cardiology ?SPECIALTY/));
  await waitForRoute(ScreenNames.SearchResults);
  expect(filters().specializations).toEqual([{ name: 'Cardiology' }]);
});

test('a failed match falls back on the specialties, and a submitted text keeps the filters that the patient can see and has chosen', async () => {
  const unseen = { usertag: 'pdizon', OnDemandCampaignId: ['c'], seed: 5, limit: 3, consultationtype: ['online'] };
  const proposed = { specializations: [{ name: 'Cardiology' }] };
  store.dispatch(Booking.updateFilters({ filters: { fee: 500, ...unseen, ...proposed }, proposesSpecialty: true }));
  openRoute(ScreenNames.DoctorSearch);
  await row(/^Cardiology/);
  await control.fault({ ...matches, status: 500 });
  type(' DERMA');
  await waitFor(() => expect(screen.queryByText('Cardiology')).toBeNull());
  await row(/^Dermatology/);
  expect(screen.getByText('2 suggestions')).toBeInTheDocument();

  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' });
  await waitForRoute(ScreenNames.SearchResults);
  expect(filters()).toEqual({ fee: 500, name: ' DERMA' });
});
