import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { Booking } from '@/modules/directory/slice';

const press = async (name: string, role = 'button') => userEvent.click(await screen.findByRole(role, { name }));
const filters = () => store.getState().Booking.filters;

test('the choice reaches the search only with "Apply"; Monday counts, and a cleared day stays away', async () => {
  await signIn();
  const before = { name: 'Reyes', date: '2030-01-14', consultationtype: ['online'], specializations: ['Cardiology'] };
  store.dispatch(Booking.updateFilters({ filters: before }));
  openRoute(ScreenNames.SearchFilter);
  await press('Remove Cardiology');
  await press('Select Specialty');
  await press('Dermatology', 'checkbox');
  await press('Select (1)');
  await press('Morning', 'checkbox');
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowUp' });
  expect(filters()).toBe(before);

  await press('Apply Filters (4)');
  await waitForRoute(ScreenNames.SearchResults);
  const kept = { consultationtype: ['online'] };
  const chosen = { specializations: [{ name: 'Dermatology' }], dayofweek: 0, time: ['morning'], fee: 50 };
  expect(filters()).toMatchObject({ ...kept, ...chosen });
  expect(filters().name).toBeUndefined();

  await goTo(ScreenNames.SearchFilter);
  await press('Clear All');
  await press('Apply Filters');
  expect(filters()).toMatchObject({ ...kept, specializations: [], date: '', dayofweek: undefined, time: [], fee: 0 });
  expect(openRouteNames()).toEqual(['Start', ScreenNames.SearchResults]);
});
