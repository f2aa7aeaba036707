import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { getReferenceData } from '../service';
import { Booking } from '../slice';

const button = (name: string) => screen.getByRole('button', { name });
const boxes = () => screen.findAllByRole('checkbox');
const tickFirst = async () => userEvent.click((await boxes())[0] as HTMLElement);
const unasked = { __sourceRequest: undefined, prevState: undefined };

beforeEach(async () => {
  await signIn();
  store.dispatch(Booking.updateFilters({ filters: { name: 'Reyes' } }));
});

it('tries again when the lists did not come, and hands locations to the filter screen', async () => {
  await control.fault({ host: 'directory', path: '/api/publicdirectory/', status: 500, times: 99 });
  await openSelector({ ...unasked, dataType: 'doctorSearch_locations', redirectToSearchFilter: true });
  await screen.findByText('Failed to retrieve data');
  await control.delete('/faults');
  await userEvent.click(button('Retry'));
  await boxes();
  expect(button('Apply')).toBeDisabled();
  await tickFirst();
  await userEvent.click(button('Select (1)'));
  await waitForRoute(ScreenNames.SearchFilter);
  await screen.findByRole('button', { name: `Remove ${store.getState().Booking['doctor-locations'][0]?.name}` });
});

it('lists what is chosen first, and answers an emptied choice', async () => {
  await getReferenceData();
  const last = store.getState().Booking['doctor-hospitals'].at(-1);
  await openSelector({ dataType: 'doctorSearch_hospitals', selectedValues: [last] });
  expect((await boxes())[0]).toBe(screen.getByRole('checkbox', { name: last?.name, checked: true }));
  await userEvent.click(button('Clear ALl'));
  await userEvent.click(button('Apply'));
  await waitForRoute('Start', { answer: { value: [] } });
});

it('writes the filter of a pill itself', async () => {
  await openSelector({ ...unasked, dataType: 'doctorSearch_hmos' });
  await tickFirst();
  await userEvent.click(button('Select (1)'));
  await waitForRoute('Start');
  const { filters, 'doctor-hmos': all } = store.getState().Booking;
  expect(filters).toEqual({ name: 'Reyes', hmos: [all[0]] });
});

it('searches for given words, and answers a single choice without touching the filters', async () => {
  const params = { dataType: 'doctorSearch_specializations', multiple: false, searchString: 'derma' };
  await openSelector({ ...params, __sourceRequest: undefined });
  await tickFirst();
  await waitForRoute('Start', { value: [{ name: 'Dermatology' }] });
  expect(store.getState().Booking.filters).toEqual({ name: 'Reyes' });
});
