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
const select = () => screen.getByRole('button', { name: 'Select' });

beforeEach(() => signIn());

it.each([
  ['under its key', {}, (answer: object) => ({ answer })],
  ['without a key', { __sourceRequest: undefined }, (answer: object) => answer],
])('answers a single choice at once, %s', async (_, request, placed) => {
  await openSelector({ dataType: 'default', data, extraScreenParams: { fieldName: 'fruit', value: 0 }, ...request });
  await choose('Banana');
  const answer = { __selectorSource: ScreenNames.ItemSelector, fieldName: 'fruit', value: [data[1]] };
  await waitForRoute('Start', placed(answer));
});

it('answers several rows in the order in which they were chosen', async () => {
  await openSelector({ dataType: 'default', data, multiple: true, returnSelectedTarget: true, selectedTargetID: 'id' });
  for (const name of ['Banana', 'Cherry', 'Apple', 'Banana']) await choose(name);
  await userEvent.click(select());
  await waitForRoute('Start', { answer: { value: ['c', 'a'] } });
});

it('searches the cities after a pause, and answers the marked one on the button', async () => {
  await openSelector({ dataType: 'CitiesAndProvinces' });
  const field = await screen.findByPlaceholderText('Search by city or by province');
  expect(select()).toBeDisabled();

  const clock = installFakeClock();
  await clock.user.type(field, 'aborlan ');
  await clock.advance(499);
  expect(screen.queryByText(/Aborlan/)).toBeNull();
  await clock.advance(1);
  await clock.user.click(screen.getByRole('radio', { name: 'Aborlan, Palawan, MIMAROPA Region' }));
  await clock.user.click(select());
  await waitForRoute('Start', { answer: { dataType: 'CitiesAndProvinces', value: [{ id: '1705301000' }] } });
});

it('says that a search found nothing, but not while it is still to come', async () => {
  await openSelector({ dataType: 'CitiesAndProvinces' });
  const field = await screen.findByPlaceholderText('Search by city or by province');
  const clock = installFakeClock();
  for (const letters of ['zzz', 'z']) {
    await clock.user.type(field, letters);
    expect(screen.queryByText(/No results/)).toBeNull();
    await clock.advance(500);
    expect(screen.getByText('No results. Please try another keyword.')).toBeVisible();
  }
});

it('changes nothing for a caller that it cannot find, or when it is left', async () => {
  await openSelector({ dataType: 'HPCityAndProvinces', prevState: { name: 'Start' } });
  await choose(/Caloocan/);
  expect(screen.getByText('Other cities are currently unavailable')).toBeVisible();
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()).toEqual({ key: expect.any(String), name: 'Start' }));
});

it('opens the screen of a caller that is only a name', async () => {
  await openSelector({ dataType: 'default' });
  const request = { prevState: { name: ScreenNames.ItemSelector } };
  await goTo(ScreenNames.MapLocation, {});
  act(() => void returnSelectorResult(request, ScreenNames.MapLocation, { dataType: 'default', title: 'Next' }));
  await waitForRoute(ScreenNames.ItemSelector, { title: 'Next', __selectorSource: ScreenNames.MapLocation });
});

it('says so when it is not told what to list', async () => {
  await openSelector({});
  expect(await screen.findByText('Data type is not defined')).toBeVisible();
});
