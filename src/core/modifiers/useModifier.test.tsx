/*
 * Tests `useModifier` with a counter screen in a real navigator and store. The modifier writes its
 * lifecycle calls to `log` and exposes its `screen` object, so that a test can act as the
 * modifier, even after the screen has lost the focus or closed. Each test starts with `Counter`
 * open above `Other` and its delay of 450 ms over.
 */
import { CommonActions, StackActions, useRoute } from '@react-navigation/native';
import { getOpenRouteNames, openScreen } from '@test/openScreen';
import { act, screen } from '@testing-library/react';

import { navigationRef } from '../navigation/references';
import { System } from '../slices/system';
import { store } from '../store/store';
import type { Modifier, ModifierScreen } from './types';
import { useModifier } from './useModifier';

type Params = { key: string };
type State = { count: number };
type Members = { getText: () => string };

let log: string[];
/** The object with which the latest modifier controls its screen. */
let latestModifierScreen: ModifierScreen<Params, State>;

const createCounterModifier: Modifier<Params, State, Members> = (modifierScreen) => {
  latestModifierScreen = modifierScreen;
  // Read once, when the modifier is created, so `willUnmount` still logs "a" after the route's key
  // has become "b".
  const { key } = modifierScreen.params;
  return {
    defaultData: { count: 1 },
    watch: ({ System }) => ({ mark: System.settings.mark }),
    // Reads the state and the store at each call, so the text follows changes without a new
    // modifier.
    getText: () => `${key} ${modifierScreen.state.count} ${modifierScreen.storeState.System.settings.mark ?? ''}`,
    didMount: () => log.push(`mount ${key}`),
    didUpdate: (previousSnapshot) => log.push(`${previousSnapshot.state.count} to ${modifierScreen.state.count}`),
    willUnmount: () => log.push(`unmount ${key}`),
  };
};

function CounterScreen() {
  const params = useRoute().params as Params;
  const { state, modifier } = useModifier<Params, State, Members>({
    table: { a: () => createCounterModifier, b: () => createCounterModifier },
    key: params.key,
    params,
    initialState: { count: 0 },
    delay: 450,
  });
  return <output>{state.ready ? modifier.getText?.() : 'loading'}</output>;
}

const OtherScreen = () => null;
const dispatchNavigation = (action: Parameters<typeof navigationRef.dispatch>[0]) =>
  act(() => navigationRef.dispatch(action));

beforeEach(() => {
  log = [];
  // Must come before the screen opens, so that its delay runs on the fake clock.
  jest.useFakeTimers();
  openScreen([
    { name: 'Other', getComponent: () => OtherScreen },
    { name: 'Counter', getComponent: () => CounterScreen },
  ]);
  dispatchNavigation(StackActions.push('Counter', { key: 'a' }));
  expect(screen.getByRole('status')).toHaveTextContent('loading');
  act(() => jest.advanceTimersByTime(450));
});
afterEach(() => jest.useRealTimers());

it('renders when the state or the watched data changes, and creates a new modifier for another key', () => {
  act(() => latestModifierScreen.setState({ count: 2 }));
  // `watch` doesn't select this setting, so it adds nothing to the log. The change of `mark` below
  // adds "2 to 2": `didUpdate` runs although the count is the same.
  act(() => void store.dispatch(System.updateSettings('other', true)));
  act(() => void store.dispatch(System.updateSettings('mark', 'set')));
  expect(screen.getByRole('status')).toHaveTextContent('a 2 set');

  // Kept because the modifier for key "b" overwrites `latestModifierScreen`.
  const firstModifierScreen = latestModifierScreen;
  dispatchNavigation(CommonActions.setParams({ key: 'b' }));
  act(() => firstModifierScreen.setState({ count: 9 }));
  // The count is 1, from the new modifier's `defaultData`: neither the earlier 2 nor the late 9
  // carries over. The text appears without advancing the timers again.
  expect(screen.getByRole('status')).toHaveTextContent('b 1 set');
  act(() => latestModifierScreen.close());
  expect(log).toEqual(['mount a', '1 to 2', '2 to 2', 'unmount a', 'mount b', 'unmount b']);
});

it('doesn’t close another screen if the modifier calls close too late', () => {
  dispatchNavigation(StackActions.push('Other'));
  act(() => latestModifierScreen.close());
  expect(getOpenRouteNames()).toEqual(['Other', 'Counter', 'Other']);
  // Removes `Other` and `Counter`, so the modifier's screen is now closed instead of merely
  // covered. A `close` that still worked would leave a single `Other`.
  dispatchNavigation(StackActions.pop(2));
  dispatchNavigation(StackActions.push('Other'));
  act(() => latestModifierScreen.close());
  expect(getOpenRouteNames()).toEqual(['Other', 'Other']);
});
