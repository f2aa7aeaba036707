import { openApp, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { Booking } from '@/modules/directory/slice';

const suggestionsEndpoint = { host: 'directory', path: '/api/publicdirectory/v2/referencedatamatch' } as const;
const referenceDataEndpoint = { host: 'directory', path: '/api/publicdirectory/v2/referencedata' } as const;
const typeText = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
const findSuggestion = (name: RegExp) => screen.findByRole('button', { name });
const getFilters = () => store.getState().Booking.filters;

beforeEach(() => {
  store.dispatch({ type: 'system/reset' });
  return signIn();
});

test('when the search opens from the home screen, the search field is focused', async () => {
  await openApp();
  await press(/^Search by name/);
  await findSuggestion(/^Allergology/);
  expect(screen.getByLabelText('Search by name, clinic, specialty')).toHaveFocus();
});

test.each([
  ['cardio', /^Cardiology ?SPECIALTY/, { specializations: [{ name: 'Cardiology' }] }, undefined],
  ['quezon', /^Quezon City ?LOCATION/, { locations: [{ uri: expect.any(String) }] }, 'Quezon City'],
  ['villareal', /Villareal.*DOCTOR/, { usertag: 'rvillare' }, expect.stringContaining('Villareal')],
  ['reyes', /Doctors named: reyes/, { name: 'reyes' }, 'reyes'],
])(
  'for "%s", the suggestion %s starts a search without the previous filters',
  async (searchText, suggestion, expectedFilters, searchBarText) => {
    store.dispatch(Booking.updateFilters({ filters: { fee: 500 } }));
    openRoute(ScreenNames.DoctorSearch, { searchText });
    await userEvent.click(await findSuggestion(suggestion));
    await waitForRoute(ScreenNames.SearchResults, { searchText: searchBarText });
    expect(getFilters()).toMatchObject(expectedFilters);
    expect(getFilters().fee).toBeUndefined();
  },
);

test('a suggested specialty restricts the search even if the reference data could not be loaded', async () => {
  await sandbox.addFault({ ...referenceDataEndpoint, status: 500, times: 2 });
  openRoute(ScreenNames.DoctorSearch, { searchText: 'cardio' });
  await userEvent.click(await findSuggestion(/^Cardiology ?SPECIALTY/));
  await waitForRoute(ScreenNames.SearchResults);
  expect(getFilters().specializations).toEqual([{ name: 'Cardiology' }]);
});

test('without suggestions from the directory, the app suggests specialties. A submitted text keeps only the filters that the patient has chosen and can see', async () => {
  const hiddenFilters = {
    usertag: 'pdizon',
    OnDemandCampaignId: ['c'],
    seed: 5,
    limit: 3,
    consultationtype: ['online'],
  };
  const filters = { fee: 500, ...hiddenFilters, specializations: [{ name: 'Cardiology' }] };
  store.dispatch(Booking.updateFilters({ filters, proposesSpecialty: true }));
  openRoute(ScreenNames.DoctorSearch);
  await findSuggestion(/^Cardiology/);
  await sandbox.addFault({ ...suggestionsEndpoint, status: 500 });
  typeText(' DERMA');
  await waitFor(() => expect(screen.queryByText('Cardiology')).toBeNull());
  await findSuggestion(/^Dermatology/);
  expect(screen.getByText('2 suggestions')).toBeInTheDocument();

  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' });
  await waitForRoute(ScreenNames.SearchResults);
  expect(getFilters()).toEqual({ fee: 500, name: ' DERMA' });
});
