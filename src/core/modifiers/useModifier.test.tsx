import { CommonActions, StackActions, useRoute } from '@react-navigation/native';
import { openRouteNames, openScreen } from '@test/openScreen';
import { act, screen } from '@testing-library/react';

import { navigationRef } from '../navigation/references';
import { System } from '../slices/system';
import { store } from '../store/store';
import type { Modifier, ModifierHost } from './types';
import { useModifier } from './useModifier';

type Params = { key: string };
type State = { count: number };
type Members = { words: () => string };

let told: string[];
let host: ModifierHost<Params, State>;

const counter: Modifier<Params, State, Members> = (its) => {
  host = its;
  const { key } = its.params;
  return {
    defaultData: { count: 1 },
    watch: ({ System }) => ({ mark: System.settings.mark }),
    words: () => `${key} ${its.state.count} ${its.store.System.settings.mark ?? ''}`,
    didMount: () => told.push(`open ${key}`),
    didUpdate: (before) => told.push(`${before.state.count} to ${its.state.count}`),
    willUnmount: () => told.push(`close ${key}`),
  };
};

function Counting() {
  const params = useRoute().params as Params;
  const { state, modifier } = useModifier<Params, State, Members>({
    table: { a: () => counter, b: () => counter },
    key: params.key,
    params,
    initialState: { count: 0 },
    delay: 450,
  });
  return <output>{state.ready ? modifier.words?.() : 'waiting'}</output>;
}

const Page = () => null;
const send = (action: Parameters<typeof navigationRef.dispatch>[0]) => act(() => navigationRef.dispatch(action));

beforeEach(() => {
  told = [];
  jest.useFakeTimers();
  openScreen([
    { name: 'Page', getComponent: () => Page },
    { name: 'Counting', getComponent: () => Counting },
  ]);
  send(StackActions.push('Counting', { key: 'a' }));
  expect(screen.getByRole('status')).toHaveTextContent('waiting');
  act(() => jest.advanceTimersByTime(450));
});
afterEach(() => jest.useRealTimers());

it('follows its state and what it watches of the store, and starts anew with another key', () => {
  act(() => host.setState({ count: 2 }));
  act(() => void store.dispatch(System.updateSettings('other', true)));
  act(() => void store.dispatch(System.updateSettings('mark', 'set')));
  expect(screen.getByRole('status')).toHaveTextContent('a 2 set');

  const old = host;
  send(CommonActions.setParams({ key: 'b' }));
  act(() => old.setState({ count: 9 }));
  expect(screen.getByRole('status')).toHaveTextContent('b 1 set');
  act(() => host.close());
  expect(told).toEqual(['open a', '1 to 2', '2 to 2', 'close a', 'open b', 'close b']);
});

it('closes no other screen when a reply comes late', () => {
  send(StackActions.push('Page'));
  act(() => host.close());
  expect(openRouteNames()).toEqual(['Page', 'Counting', 'Page']);
  send(StackActions.pop(2));
  send(StackActions.push('Page'));
  act(() => host.close());
  expect(openRouteNames()).toEqual(['Page', 'Page']);
});
