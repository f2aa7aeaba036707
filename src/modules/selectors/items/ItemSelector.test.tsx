import { installFakeClock } from '@test/clock';
import { goTo, waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { choose } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';

import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';

const data = [
  { id: 'a', title: 'Apple' },
  { id: 'b', title: 'Banana' },
  { id: 'c', title: 'Cherry' },
];
const getSelectButton = () => screen.getByRole('button', { name: 'Select' });

beforeEach(() => signIn());

it.each([
  ['in one route param', {}, (result: object) => ({ answer: result })],
  ['in several route params', { __sourceRequest: undefined }, (result: object) => result],
])('returns a single row immediately, %s', async (_, request, createExpectedParams) => {
  await openSelector({ dataType: 'default', data, extraScreenParams: { fieldName: 'fruit', value: 0 }, ...request });
  await choose('Banana');
  const result = { __selectorSource: ScreenNames.ItemSelector, fieldName: 'fruit', value: [data[1]] };
  await waitForRoute('Start', createExpectedParams(result));
});

it('returns several rows in the order in which the patient selected them', async () => {
  await openSelector({ dataType: 'default', data, multiple: true, returnSelectedTarget: true, selectedTargetID: 'id' });
  for (const name of ['Banana', 'Cherry', 'Apple', 'Banana']) await choose(name);
  await userEvent.click(getSelectButton());
  await waitForRoute('Start', { answer: { value: ['c', 'a'] } });
});

it('searches the cities when the patient stops typing, and returns the confirmed city', async () => {
  await openSelector({ dataType: 'CitiesAndProvinces' });
  const searchField = await screen.findByPlaceholderText('Search by city or by province');
  expect(getSelectButton()).toBeDisabled();

  const clock = installFakeClock();
  await clock.user.type(searchField, 'aborlan ');
  await clock.advance(499);
  expect(screen.queryByText(/Aborlan/)).toBeNull();
  await clock.advance(1);
  await clock.user.click(screen.getByRole('radio', { name: 'Aborlan, Palawan, MIMAROPA Region' }));
  await clock.user.click(getSelectButton());
  await waitForRoute('Start', { answer: { dataType: 'CitiesAndProvinces', value: [{ id: '1705301000' }] } });
});

it('shows the message "No results" only after the search has finished', async () => {
  await openSelector({ dataType: 'CitiesAndProvinces' });
  const searchField = await screen.findByPlaceholderText('Search by city or by province');
  const clock = installFakeClock();
  for (const letters of ['zzz', 'z']) {
    await clock.user.type(searchField, letters);
    expect(screen.queryByText(/No results/)).toBeNull();
    await clock.advance(500);
    expect(screen.getByText('No results. Please try another keyword.')).toBeVisible();
  }
});

it('returns no result if the previous screen can’t be found, or if the patient goes back', async () => {
  await openSelector({ dataType: 'HPCityAndProvinces', prevState: { name: 'Start' } });
  await choose(/Caloocan/);
  expect(screen.getByText('Other cities are currently unavailable')).toBeVisible();
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()).toEqual({ key: expect.any(String), name: 'Start' }));
});

it('opens a screen with the result if the request contains only the name of that screen', async () => {
  await openSelector({ dataType: 'default' });
  const request = { prevState: { name: ScreenNames.ItemSelector } };
  await goTo(ScreenNames.MapLocation, {});
  act(() => void returnSelectorResult(request, ScreenNames.MapLocation, { dataType: 'default', title: 'Next' }));
  await waitForRoute(ScreenNames.ItemSelector, { title: 'Next', __selectorSource: ScreenNames.MapLocation });
});

it('shows an error if the route params contain no data type', async () => {
  await openSelector({});
  expect(await screen.findByText('Data type is not defined')).toBeVisible();
});
