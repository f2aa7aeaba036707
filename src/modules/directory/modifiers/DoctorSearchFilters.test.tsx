import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';
import { getReferenceData } from '../service';
import { Booking } from '../slice';

const getButton = (name: string) => screen.getByRole('button', { name });
const findCheckboxes = () => screen.findAllByRole('checkbox');

async function selectFirstItem() {
  const [firstCheckbox] = await findCheckboxes();
  await userEvent.click(firstCheckbox as HTMLElement);
}

/** These params open the selector without a screen that waits for its result. */
const withoutRequest = { __sourceRequest: undefined, prevState: undefined };

beforeEach(async () => {
  await signIn();
  store.dispatch(Booking.updateFilters({ filters: { name: 'Reyes' } }));
});

it('retries to fetch the locations, and passes the selected ones to the filter screen', async () => {
  await sandbox.addFault({ host: 'directory', path: '/api/publicdirectory/', status: 500, times: 99 });
  await openSelector({ ...withoutRequest, dataType: 'doctorSearch_locations', redirectToSearchFilter: true });
  await screen.findByText('Failed to retrieve data');
  await sandbox.delete('/faults');
  await userEvent.click(getButton('Retry'));
  await findCheckboxes();
  expect(getButton('Apply')).toBeDisabled();
  await selectFirstItem();
  await userEvent.click(getButton('Select (1)'));
  await waitForRoute(ScreenNames.SearchFilter);
  const [firstLocation] = store.getState().Booking['doctor-locations'];
  await screen.findByRole('button', { name: `Remove ${firstLocation?.name}` });
});

it('shows the selected items first, and can return an empty selection', async () => {
  await getReferenceData();
  const lastHospital = store.getState().Booking['doctor-hospitals'].at(-1);
  await openSelector({ dataType: 'doctorSearch_hospitals', selectedValues: [lastHospital] });
  const [firstCheckbox] = await findCheckboxes();
  expect(firstCheckbox).toBe(screen.getByRole('checkbox', { name: lastHospital?.name, checked: true }));
  await userEvent.click(getButton('Clear ALl'));
  await userEvent.click(getButton('Apply'));
  await waitForRoute('Start', { answer: { value: [] } });
});

it('updates the search filters if a pill has opened the selector', async () => {
  await openSelector({ ...withoutRequest, dataType: 'doctorSearch_hmos' });
  await selectFirstItem();
  await userEvent.click(getButton('Select (1)'));
  await waitForRoute('Start');
  const { filters, 'doctor-hmos': allHMOs } = store.getState().Booking;
  expect(filters).toEqual({ name: 'Reyes', hmos: [allHMOs[0]] });
});

it('starts with a search text, and returns a single item without changing the filters', async () => {
  const params = { dataType: 'doctorSearch_specializations', multiple: false, searchString: 'derma' };
  await openSelector({ ...params, __sourceRequest: undefined });
  await selectFirstItem();
  await waitForRoute('Start', { value: [{ name: 'Dermatology' }] });
  expect(store.getState().Booking.filters).toEqual({ name: 'Reyes' });
});
