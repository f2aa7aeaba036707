/*
 * Tests how reference lists are cut into grid rows and turned into search filters, first by direct
 * calls and then through the opened screens. The screen tests press tiles and type text, then
 * check the route and the filters in the store. They rely on a fixed window width and, before each
 * test, on a store reset followed by a sign-in.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { navigateTo } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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

const getFilters = () => store.getState().Booking.filters;

beforeAll(() => setWindowWidth(360));

beforeEach(async () => {
  // The tests share one store, so it is reset first. A reset after the sign-in could discard the
  // new session.
  act(() => void store.dispatch(ActionCreators.System.SystemReset()));
  await signIn();
});

// Each letter is the name of an item. Only items with a capital letter have a picture.
it.each([
  ['doctor-conditions', 'ABCDE', 2, ['AB', 'CD', 'E']],
  ['doctor-conditions', 'Abcdef', 3, ['Abc', 'de', 'f']],
  ['doctor-hospitals', 'ABC', 2, ['A', 'B', 'C']],
  ['doctor-hospitals', 'abcde', 3, ['ab', 'cd', 'e']],
] as const)(
  'splits the items of %s, named %s, into rows for %i columns',
  (listId, letters, columnCount, expectedRows) => {
    // Capital letters have lower character codes than small ones. With 'Abcdef' and three columns,
    // 'Abc' contains a picture and stays whole, while 'def' has none and leaves 'f' to the next
    // row.
    const isCapital = (letter: string) => letter < 'a';
    const allItems = [...letters].map((name) => ({ name, image: isCapital(name) ? 'picture' : undefined }));
    // Hospitals are a text-only list, so pictures don't count: 'ABC' with two columns gives one
    // item per row.
    const rows = individualDataCreator(listId, allItems, columnCount);
    const rowTexts = rows.map(({ items }) => items.map(({ name }) => name).join(''));
    expect(rowTexts).toEqual(expectedRows);
  },
);

it('searches by name if the reference data doesn’t contain the specialties of a tile', () => {
  const category = { name: 'Heart', specializations: ['Cardiology'] };
  expect(createFilters(category, 'doctor-specialization-categories').specializations).toEqual([{ name: 'Cardiology' }]);
});

it('retries to load the home screen, expands one section at a time, and starts a new search', async () => {
  // This location must be gone at the end, because pressing a tile replaces the stored filters
  // instead of adding to them. The `toEqual` below would fail if it remained.
  store.dispatch(Booking.updateFilters({ filters: { locations: [{ name: 'City Of Cebu' }] } }));
  await sandbox.addFault({ host: 'directory', path: '/api/publicdirectory/v2/referencedata', status: 500 });
  openRoute(ScreenNames.FindADoctor);
  expect(await screen.findByRole('alert')).toHaveTextContent('Failed to load content.');
  await press('Try again');

  const [, viewAllConditions] = await screen.findAllByRole('button', { name: 'View All' });
  await userEvent.click(viewAllConditions as HTMLElement);
  // The button of the open section now reads HIDE. Expanding the categories has to collapse the
  // conditions, which leaves exactly one such button.
  const [viewAllCategories] = screen.getAllByRole('button', { name: 'View All' });
  await userEvent.click(viewAllCategories as HTMLElement);
  expect(screen.getAllByRole('button', { name: 'HIDE' })).toHaveLength(1);

  const [category] = store.getState().Booking['doctor-specialization-categories'];
  await press(category?.name ?? '');
  await waitForRoute(ScreenNames.SearchResults, { searchText: '' });
  expect(getFilters()).toEqual({
    limit: 10,
    offset: 0,
    specializations: category?.specializations?.map((name) => expect.objectContaining({ name })),
  });
});

it('filters a list by the typed text, opens the list of a second link, and closes for an unknown list', async () => {
  openRoute(ScreenNames.DirectoryHome, { referenceIndex: 'doctor-hospitals' });
  await screen.findByPlaceholderText('Search hospitals');
  await goTo(ScreenNames.DirectoryHome, { referenceIndex: 'doctor-locations' });
  const searchField = await screen.findByPlaceholderText('Search cities');
  // This text is an invalid regular expression because its bracket is never closed. It has to give
  // an empty result, not an error.
  await userEvent.type(searchField, '(.*');
  await screen.findByText('No results. Please try another keyword.');
  await userEvent.clear(searchField);
  // A leading space, a word that matches nothing and a different case must still leave the one
  // matching city.
  await userEvent.type(searchField, ' nowhere CEBU');
  await waitFor(() => expect(screen.getAllByRole('button', { name: /City/ })).toHaveLength(1));
  await press('City Of Cebu');
  await waitForRoute(ScreenNames.SearchResults, { searchText: 'City Of Cebu' });
  expect(getFilters().locations).toMatchObject([{ name: 'City Of Cebu' }]);

  // Plain objects inherit `constructor`, so a check with `in` would take it for a list.
  // `isDirectoryListId` accepts own keys only.
  navigateTo(ScreenNames.DirectoryHome, { referenceIndex: 'constructor' });
  await waitForRoute(ScreenNames.SearchResults);
});
