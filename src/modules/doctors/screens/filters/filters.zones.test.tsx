import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { Booking } from '@/modules/directory/slice';

const press = async (name: string, role = 'button') => userEvent.click(await screen.findByRole(role, { name }));
const getFilters = () => store.getState().Booking.filters;

test('filters only change the search when they are applied, a Monday is sent as weekday 0, and a cleared date stays cleared', async () => {
  await signIn();
  const initialFilters = {
    name: 'Reyes',
    date: '2030-01-14',
    consultationtype: ['online'],
    specializations: ['Cardiology'],
  };
  store.dispatch(Booking.updateFilters({ filters: initialFilters }));
  openRoute(ScreenNames.SearchFilter);
  await press('Remove Cardiology');
  await press('Select Specialty');
  await press('Dermatology', 'checkbox');
  await press('Select (1)');
  await press('Morning', 'checkbox');
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowUp' });
  expect(getFilters()).toBe(initialFilters);

  await press('Apply Filters (4)');
  await waitForRoute(ScreenNames.SearchResults);
  const keptFilters = { consultationtype: ['online'] };
  const selectedFilters = { specializations: [{ name: 'Dermatology' }], dayofweek: 0, time: ['morning'], fee: 50 };
  expect(getFilters()).toMatchObject({ ...keptFilters, ...selectedFilters });
  expect(getFilters().name).toBeUndefined();

  await goTo(ScreenNames.SearchFilter);
  await press('Clear All');
  await press('Apply Filters');
  const clearedFilters = { specializations: [], date: '', dayofweek: undefined, time: [], fee: 0 };
  expect(getFilters()).toMatchObject({ ...keptFilters, ...clearedFilters });
  expect(getOpenRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});
