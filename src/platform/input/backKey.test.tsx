import { navigateTo, openScreen } from '@test/openScreen';
import { act, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { onBackKey } from './backKey';

const routes = ['First', 'Second', 'Third'].map((name) => ({ name, getComponent: () => () => <Text>{name}</Text> }));
const getRouteName = () => navigationRef.getCurrentRoute()?.name;
const pressBackButton = () => act(() => history.back());
const waitForExtraEntry = () => waitFor(() => expect(history.state).not.toBe('page'));
/** The next press of the back button then leaves the page. */
const waitForOriginalEntry = () => waitFor(() => expect(history.state).toBe('page'));

beforeEach(() => history.replaceState('page', ''));

it("goes back one screen for each press of the browser's back button, unless a handler uses the press", async () => {
  openScreen(routes);
  navigateTo('Second');
  navigateTo('Third');
  await waitForExtraEntry();

  pressBackButton();
  await waitFor(() => expect(getRouteName()).toBe('Second'));
  const handleBackKey = jest.fn(() => true);
  const removeHandler = onBackKey(handleBackKey);
  pressBackButton();
  await waitFor(() => expect(handleBackKey).toHaveBeenCalled());
  expect(getRouteName()).toBe('Second');
  removeHandler();
  pressBackButton();
  await waitFor(() => expect(getRouteName()).toBe('First'));
  await waitForOriginalEntry();
});

it('lets the back button leave the page after the app itself has gone back to the first screen', async () => {
  openScreen(routes);
  navigateTo('Second');
  await waitForExtraEntry();
  act(() => navigationRef.goBack());
  await waitForOriginalEntry();
  expect(getRouteName()).toBe('First');
});
