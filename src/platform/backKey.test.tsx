import { openScreen } from '@test/openScreen';
import { act, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { onBackKey } from './backKey';

const routes = ['First', 'Second', 'Third'].map((name) => ({ name, getComponent: () => () => <Text>{name}</Text> }));
const shown = () => navigationRef.getCurrentRoute()?.name;
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

async function pressBackButton() {
  act(() => history.back());
  await settle();
}

it("leaves screen after screen by the browser's back button, then the page", async () => {
  history.replaceState('page', '');
  openScreen(routes);
  act(() => navigationRef.navigate('Second'));
  act(() => navigationRef.navigate('Third'));
  await settle();

  await pressBackButton();
  expect(shown()).toBe('Second');
  const stop = onBackKey(() => true);
  await pressBackButton();
  expect(shown()).toBe('Second');
  stop();
  await pressBackButton();
  expect(shown()).toBe('First');
  await waitFor(() => expect(history.state).toBe('page'));
});

it('leaves the button to the page once the app went back by itself', async () => {
  history.replaceState('page', '');
  openScreen(routes);
  act(() => navigationRef.navigate('Second'));
  await settle();
  expect(history.state).not.toBe('page');
  act(() => navigationRef.goBack());
  await settle();
  expect([history.state, shown()]).toEqual(['page', 'First']);
});
