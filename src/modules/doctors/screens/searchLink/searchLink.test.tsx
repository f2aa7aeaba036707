import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames, navigateTo } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';

import { store } from '@/core/store/store';
import { DEFAULT_FILTER } from '@/modules/directory/filters';
import { ScreenNames } from '@/modules/directory/routeNames';
import { getReferenceData } from '@/modules/directory/service';

import { getLinkFilters } from './getLinkFilters';

test.each([
  [
    { specializations: ['Cardiology', 'cardiology'], time: 'morning', utm_source: 'x', constructor: 'x' },
    { specializations: [expect.objectContaining({ name: 'Cardiology' })], time: ['morning'] },
  ],
  [
    { fee: '500', dayofweek: '0', limit: '9999', date: '2030-01-14', name: ['a', 'b'] },
    { fee: 500, dayofweek: 0, limit: 50, date: '2030-01-14', name: 'a' },
  ],
  [{ fee: 'much', dayofweek: '7', limit: '0', offset: '-1', date: '2030-02-31' }, {}],
])('of the URL parameters %j, the search only uses valid filters', async (urlParameters, expectedFilters) => {
  await getReferenceData();
  expect(getLinkFilters({ isSearch: true, ...urlParameters })).toEqual({ ...DEFAULT_FILTER, ...expectedFilters });
});

test('an invalid link shows an error, and the next link still works', async () => {
  await signIn();
  await sandbox.addFault({ host: 'directory', path: '/api/publicdirectory/v2/referencedata', status: 500 });
  openRoute(ScreenNames.LinkingDoctorSearch, { filterKey: 'specializations', filterValue: 'cardiology' });
  await screen.findByText('Failed to load content.');
  navigateTo(ScreenNames.LinkingDoctorSearch, { filterKey: 'constructor', filterValue: 'x' });
  await screen.findByText('Filter may be invalid.');

  navigateTo(ScreenNames.LinkingDoctorSearch, { filterKey: 'specializations', filterValue: 'CARDIOLOGY' });
  await waitForRoute(ScreenNames.SearchResults);
  expect(store.getState().Booking.filters.specializations).toMatchObject([{ name: 'Cardiology' }]);
  expect(getOpenRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});

test('a link can skip the first results, but the next search starts with the first result', async () => {
  await signIn();
  openRoute(ScreenNames.LinkingDoctorSearch, { isSearch: true, offset: '10' });
  await waitForRoute(ScreenNames.SearchResults);
  expect(store.getState().Booking.filters.offset).toBe(10);

  navigateTo(ScreenNames.DoctorSearch, { searchText: 'Villareal' });
  fireEvent.keyDown(await screen.findByDisplayValue('Villareal'), { key: 'Enter' });
  await waitForRoute(ScreenNames.SearchResults);
  expect(await screen.findByText(/Ramon.* Villareal/)).toBeVisible();
});
