import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { navigateTo } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { setWindowWidth } from '@test/windowWidth';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { Booking } from '../slice';
import { createFilters } from './createFilters';
import { individualDataCreator } from './gridRows';

const filters = () => store.getState().Booking.filters;

beforeAll(() => setWindowWidth(360));

beforeEach(async () => {
  act(() => void store.dispatch(ActionCreators.System.SystemReset()));
  await signIn();
});

// Capitals have a picture.
it.each([
  ['doctor-conditions', 'ABCDE', 2, ['AB', 'CD', 'E']],
  ['doctor-conditions', 'Abcdef', 3, ['Abc', 'de', 'f']],
  ['doctor-hospitals', 'ABC', 2, ['A', 'B', 'C']],
  ['doctor-hospitals', 'abcde', 3, ['ab', 'cd', 'e']],
] as const)('cuts %s %s for %i columns into %j', (index, letters, columns, rows) => {
  const list = [...letters].map((name) => ({ name, image: name < 'a' ? 'picture' : undefined }));
  const cut = individualDataCreator(index, list, columns);
  expect(cut.map(({ data }) => data.map(({ name }) => name).join(''))).toEqual(rows);
});

it('never searches without a filter for a tile whose specialties are not listed', () => {
  const tile = { name: 'Heart', specializations: ['Cardiology'] };
  expect(createFilters(tile, 'doctor-specialization-categories').specializations).toEqual([{ name: 'Cardiology' }]);
});

it('loads the home at the second try, spreads out one section at a time, and starts a fresh search', async () => {
  store.dispatch(Booking.updateFilters({ filters: { locations: [{ name: 'City Of Cebu' }] } }));
  await control.fault({ host: 'directory', path: '/api/publicdirectory/v2/referencedata', status: 500 });
  openRoute(ScreenNames.FindADoctor);
  expect(await screen.findByRole('alert')).toHaveTextContent('Failed to load content.');
  await press('Try again');

  const [, conditions] = await screen.findAllByRole('button', { name: 'View All' });
  await userEvent.click(conditions as HTMLElement);
  await userEvent.click(screen.getAllByRole('button', { name: 'View All' })[0] as HTMLElement);
  expect(screen.getAllByRole('button', { name: 'HIDE' })).toHaveLength(1);

  const [category] = store.getState().Booking['doctor-specialization-categories'];
  await press(category?.name ?? '');
  await waitForRoute(ScreenNames.SearchResults, { searchText: '' });
  expect(filters()).toEqual({
    limit: 10,
    offset: 0,
    specializations: category?.specializations?.map((name) => expect.objectContaining({ name })),
  });
});

it('narrows a list by what is typed, follows a second link, and closes on a list that it has not', async () => {
  openRoute(ScreenNames.DirectoryHome, { referenceIndex: 'doctor-hospitals' });
  await screen.findByPlaceholderText('Search hospitals');
  await goTo(ScreenNames.DirectoryHome, { referenceIndex: 'doctor-locations' });
  const field = await screen.findByPlaceholderText('Search cities');
  await userEvent.type(field, '(.*');
  await screen.findByText('No results. Please try another keyword.');
  await userEvent.clear(field);
  await userEvent.type(field, ' nowhere CEBU');
  await waitFor(() => expect(screen.getAllByRole('button', { name: /City/ })).toHaveLength(1));
  await press('City Of Cebu');
  await waitForRoute(ScreenNames.SearchResults, { searchText: 'City Of Cebu' });
  expect(filters().locations).toMatchObject([{ name: 'City Of Cebu' }]);

  navigateTo(ScreenNames.DirectoryHome, { referenceIndex: 'constructor' });
  await waitForRoute(ScreenNames.SearchResults);
});
