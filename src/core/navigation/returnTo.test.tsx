import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { type ParamListBase, useRoute } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { AppFrame, openRouteNames } from '@test/openScreen';
import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { dispatchFrom } from './dispatchFrom';
import { openTab } from './openTab';
import { navigationRef } from './references';
import { isRouteOpen, type OpenRoute, returnTo } from './returnTo';
import { waitForFocus } from './waitForFocus';

const Root = createNativeStackNavigator<ParamListBase>();
const Inner = createNativeStackNavigator<ParamListBase>();
const Tabs = createBottomTabNavigator<ParamListBase>();

/** Shows its route's own parameters, so that a test sees which of two equal screens is in front. */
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

const open = (name: string, params?: object) => act(() => navigationRef.current?.dispatch(push(name, params)));
const push = (name: string, params?: object) => ({ type: 'PUSH', payload: { name, params } });
const inFront = () => navigationRef.getCurrentRoute() as OpenRoute<object>;

it('answers the right one of two open screens of one route', async () => {
  openApp();
  open('Form', { patient: 'Ana', answer: 'old' });
  const anasForm = inFront();
  open('Form', { patient: 'Ben' });
  open('Picker');

  act(() => void expect(returnTo(anasForm, { answer: 'new' })).toBe(true));

  expect(inFront()).toMatchObject({ key: anasForm.key, params: { patient: 'Ana', answer: 'new' } });
  expect(openRouteNames()).toEqual(['Tabbed', 'Form']);
  expect(await screen.findByText('Form {"patient":"Ana","answer":"new"}')).toBeVisible();
});

it('finds a screen in the inner stack of another tab', async () => {
  openApp();
  act(() => void openTab('Tabbed/Doctors'));
  open('Search', { city: 'Cebu' });
  const search = inFront();
  open('Saved');
  act(() => void openTab('Tabbed/Home'));
  open('Picker');

  act(() => void returnTo(search, { chosen: 3 }));

  expect(inFront()).toMatchObject({ key: search.key, params: { city: 'Cebu', chosen: 3 } });
  expect(openRouteNames()).toEqual(['Tabbed']);
  expect(await screen.findByText('Search {"city":"Cebu","chosen":3}')).toBeVisible();
});

it('says when the screen is gone, and changes nothing', () => {
  openApp();
  open('Form');
  const form = inFront();
  act(() => navigationRef.goBack());
  open('Form');
  open('Picker');

  expect(isRouteOpen(form)).toBe(false);
  expect(returnTo(form, { answer: 1 })).toBe(false);
  expect(returnTo(undefined)).toBe(false);
  expect(openRouteNames()).toEqual(['Tabbed', 'Form', 'Picker']);
});

it('opens a tab from above the tabs, and the tabs as they were', () => {
  openApp();
  open('Form');

  act(() => void openTab('Tabbed/Doctors', { screen: 'Flow__Doctors/Appointments', params: { fromNotif: true } }));
  expect(openRouteNames()).toEqual(['Tabbed']);
  expect(inFront()).toMatchObject({ name: 'Flow__Doctors/Appointments', params: { fromNotif: true } });

  open('Picker');
  act(() => void openTab());
  expect(inFront()).toMatchObject({ name: 'Flow__Doctors/Appointments', params: { fromNotif: true } });
});

it('replaces the screen that has sent something, not the one that opened meanwhile', () => {
  openApp();
  open('Form');
  const form = inFront();
  open('Form');

  for (const _answer of ['first', 'late'])
    act(() => dispatchFrom(form, { type: 'REPLACE', payload: { name: 'Picker' } }));
  expect(openRouteNames()).toEqual(['Tabbed', 'Picker', 'Form']);
});

it('lets a screen go on only once nothing lies over it, and not when it has closed', async () => {
  openApp();
  // The dialogs of all tabs belong to the route of the tabs themselves.
  await expect(waitForFocus(navigationRef.getRootState()?.routes[0] as OpenRoute)).resolves.toBe(true);

  open('Form');
  const form = inFront();
  await expect(waitForFocus(form)).resolves.toBe(true);

  open('Picker');
  const goOn = jest.fn();
  const waiting = waitForFocus(form).then(goOn);
  open('Picker');
  expect(goOn).not.toHaveBeenCalled();
  act(() => void returnTo(form));
  await waiting;
  expect(goOn).toHaveBeenCalledWith(true);

  open('Picker');
  const closed = waitForFocus(form);
  act(() => void openTab());
  await expect(closed).resolves.toBe(false);
});
