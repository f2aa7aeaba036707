import { navigateTo, openScreen } from '@test/openScreen';
import { act, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { onBackKey } from './backKey';

const routes = ['First', 'Second', 'Third'].map((name) => ({ name, getComponent: () => () => <Text>{name}</Text> }));
const shown = () => navigationRef.getCurrentRoute()?.name;
const pressBackButton = () => act(() => history.back());
const ownsBackButton = () => waitFor(() => expect(history.state).not.toBe('page'));
const leavesItToThePage = () => waitFor(() => expect(history.state).toBe('page'));

beforeEach(() => history.replaceState('page', ''));

it("leaves screen after screen by the browser's back button, then the page", async () => {
  openScreen(routes);
  navigateTo('Second');
  navigateTo('Third');
  await ownsBackButton();

  pressBackButton();
  await waitFor(() => expect(shown()).toBe('Second'));
  const useKey = jest.fn(() => true);
  const stop = onBackKey(useKey);
  pressBackButton();
  await waitFor(() => expect(useKey).toHaveBeenCalled());
  expect(shown()).toBe('Second');
  stop();
  pressBackButton();
  await waitFor(() => expect(shown()).toBe('First'));
  await leavesItToThePage();
});

it('leaves the button to the page once the app went back by itself', async () => {
  openScreen(routes);
  navigateTo('Second');
  await ownsBackButton();
  act(() => navigationRef.goBack());
  await leavesItToThePage();
  expect(shown()).toBe('First');
});
