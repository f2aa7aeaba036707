import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { type ParamListBase, useRoute } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { AppFrame, getOpenRouteNames } from '@test/openScreen';
import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { dispatchFromRoute } from './dispatchFromRoute';
import { openTab } from './openTab';
import { navigationRef } from './references';
import { isRouteOpen, type OpenRoute, returnTo } from './returnTo';
import { waitUntilFocusedOrClosed } from './waitUntilFocusedOrClosed';

const Root = createNativeStackNavigator<ParamListBase>();
const Inner = createNativeStackNavigator<ParamListBase>();
const Tabs = createBottomTabNavigator<ParamListBase>();

/** Shows the route's name and params, so that a test can tell which of two screens of the same route is visible. */
function Page() {
  const { name, params } = useRoute();
  return <Text>{`${name} ${JSON.stringify(params ?? {})}`}</Text>;
}

const Doctors = () => (
  <Inner.Navigator screenOptions={{ headerShown: false }}>
    <Inner.Screen name="Saved" component={Page} />
    <Inner.Screen name="Search" component={Page} />
    <Inner.Screen name="Flow__Doctors/Appointments" component={Page} />
  </Inner.Navigator>
);

const Tabbed = () => (
  <Tabs.Navigator screenOptions={{ headerShown: false }}>
    <Tabs.Screen name="Tabbed/Home" component={Page} />
    <Tabs.Screen name="Tabbed/Doctors" component={Doctors} />
  </Tabs.Navigator>
);

function openApp() {
  render(
    <AppFrame>
      <Root.Navigator screenOptions={{ headerShown: false }}>
        <Root.Screen name="Tabbed" component={Tabbed} />
        <Root.Screen name="Form" component={Page} />
        <Root.Screen name="Picker" component={Page} />
      </Root.Navigator>
    </AppFrame>,
  );
}

const pushRoute = (name: string, params?: object) =>
  act(() => navigationRef.current?.dispatch({ type: 'PUSH', payload: { name, params } }));
const getFocusedRoute = () => navigationRef.getCurrentRoute() as OpenRoute<object>;

it('returns the result to the right one of two open screens of the same route', async () => {
  openApp();
  pushRoute('Form', { patient: 'Ana', result: 'old' });
  const anasForm = getFocusedRoute();
  pushRoute('Form', { patient: 'Ben' });
  pushRoute('Picker');

  act(() => void expect(returnTo(anasForm, { result: 'new' })).toBe(true));

  expect(getFocusedRoute()).toMatchObject({ key: anasForm.key, params: { patient: 'Ana', result: 'new' } });
  expect(getOpenRouteNames()).toEqual(['Tabbed', 'Form']);
  expect(await screen.findByText('Form {"patient":"Ana","result":"new"}')).toBeVisible();
});

it('returns to a screen in another tab', async () => {
  openApp();
  act(() => void openTab('Tabbed/Doctors'));
  pushRoute('Search', { city: 'Cebu' });
  const search = getFocusedRoute();
  pushRoute('Saved');
  act(() => void openTab('Tabbed/Home'));
  pushRoute('Picker');

  act(() => void returnTo(search, { chosen: 3 }));

  expect(getFocusedRoute()).toMatchObject({ key: search.key, params: { city: 'Cebu', chosen: 3 } });
  expect(getOpenRouteNames()).toEqual(['Tabbed']);
  expect(await screen.findByText('Search {"city":"Cebu","chosen":3}')).toBeVisible();
});

it('returns false and changes nothing if the screen is no longer open', () => {
  openApp();
  pushRoute('Form');
  const form = getFocusedRoute();
  act(() => navigationRef.goBack());
  pushRoute('Form');
  pushRoute('Picker');

  expect(isRouteOpen(form)).toBe(false);
  expect(returnTo(form, { result: 1 })).toBe(false);
  expect(returnTo(undefined)).toBe(false);
  expect(getOpenRouteNames()).toEqual(['Tabbed', 'Form', 'Picker']);
});

it('closes the screens above the tabs, and selects a tab or keeps the previous one', () => {
  openApp();
  pushRoute('Form');

  act(() => void openTab('Tabbed/Doctors', { screen: 'Flow__Doctors/Appointments', params: { fromNotif: true } }));
  expect(getOpenRouteNames()).toEqual(['Tabbed']);
  expect(getFocusedRoute()).toMatchObject({ name: 'Flow__Doctors/Appointments', params: { fromNotif: true } });

  pushRoute('Picker');
  act(() => void openTab());
  expect(getFocusedRoute()).toMatchObject({ name: 'Flow__Doctors/Appointments', params: { fromNotif: true } });
});

it('replaces only the given screen, not one that opened later', () => {
  openApp();
  pushRoute('Form');
  const form = getFocusedRoute();
  pushRoute('Form');

  const replaceForm = () => act(() => dispatchFromRoute(form, { type: 'REPLACE', payload: { name: 'Picker' } }));
  replaceForm();
  replaceForm(); // The form is no longer open.
  expect(getOpenRouteNames()).toEqual(['Tabbed', 'Picker', 'Form']);
});

it('waits until no other screen covers the screen, and resolves to false if the screen closes', async () => {
  openApp();
  // The route of the tab navigator counts as focused while one of its tabs is focused.
  await expect(waitUntilFocusedOrClosed(navigationRef.getRootState()?.routes[0] as OpenRoute)).resolves.toBe(true);

  pushRoute('Form');
  const form = getFocusedRoute();
  await expect(waitUntilFocusedOrClosed(form)).resolves.toBe(true);

  pushRoute('Picker');
  const handleSettled = jest.fn();
  const focused = waitUntilFocusedOrClosed(form).then(handleSettled);
  pushRoute('Picker');
  expect(handleSettled).not.toHaveBeenCalled();
  act(() => void returnTo(form));
  await focused;
  expect(handleSettled).toHaveBeenCalledWith(true);

  pushRoute('Picker');
  const closed = waitUntilFocusedOrClosed(form);
  act(() => void openTab());
  await expect(closed).resolves.toBe(false);
});
