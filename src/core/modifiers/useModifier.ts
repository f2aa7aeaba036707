import { type NavigationAction, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { shallowEqual } from 'react-redux';

import { StackActions } from '@/core/navigation/StackActions';

import { store } from '../store/store';
import { useAppSelector } from '../store/useAppSelector';
import { getOwnEntry } from '../values';
import type { HostSnapshot, ModifierHost, ModifierLifecycle, ModifierTable } from './types';

type Options<Params, State, Offers> = {
  table: ModifierTable<string>;
  /** One that the table doesn't hold gives a modifier without members. A new one starts the host anew, at once. */
  key: string | undefined;
  params: Params;
  /** The state before the setup. */
  initialState: State;
  /** Milliseconds from the opening to the setup. */
  delay?: number;
  /** Without a key the host never gets ready. */
  needsKey?: boolean;
  /** The state of the setup, for a host that takes more than its modifier's `defaultData`. */
  getInitialState?: (defaultData: Partial<State>) => Partial<State>;
  /** Functions of this host that its modifiers may call. */
  hostMethods?: Offers;
};

/** Runs a screen whose words and actions come from the modifier that a key names. */
export function useModifier<Params, State extends object, Members, Offers = unknown>(
  options: Options<Params, State, Offers>,
) {
  const { key, params } = options;
  const navigation = useNavigation();
  const latest = useRef(options);
  latest.current = options;

  // biome-ignore lint/correctness/useExhaustiveDependencies: every key gets a run of its own
  const run = useMemo(() => createRun<Params, State, Members, Offers>(latest, navigation), [key]);
  const { state, modifier, isSetUp } = useSyncExternalStore(run.subscribe, run.read);
  const watched = useAppSelector((root) => modifier.watch?.(root), shallowEqual);

  const firstRun = useRef(run);
  useLayoutEffect(() => run.open(run === firstRun.current ? latest.current.delay : 0), [run]);

  const before = useRef<{ modifier: object; moment: HostSnapshot<Params, State> }>(undefined);
  const tell = useEffectEvent(() => {
    const last = before.current;
    before.current = { modifier, moment: { params, state, store: store.getState() } };
    if (last?.modifier === modifier) modifier.didUpdate?.(last.moment);
    else modifier.didMount?.();
  });
  // These are what counts as an update.
  useEffect(() => {
    if (isSetUp) tell();
  }, [isSetUp, params, state, watched]);

  return { host: run.host, state, modifier };
}

type Navigation = {
  isFocused: () => boolean;
  dispatch: (action: NavigationAction) => void;
};

/** The life of one modifier. Its state stands outside of React, so that it reads what it has just set. */
function createRun<Params, State extends object, Members, Offers>(
  latest: { current: Options<Params, State, Offers> },
  navigation: Navigation,
) {
  type Built = Partial<Members> & ModifierLifecycle<Params, State>;
  const { key, table, needsKey, initialState, hostMethods } = latest.current;
  let now = { state: { ...initialState, ready: false }, modifier: {} as Built, isSetUp: false };
  let isOpen = false;
  const listeners = new Set<() => void>();

  const change = (next: Partial<typeof now>) => {
    if (!isOpen) return;
    now = { ...now, ...next };
    for (const listener of listeners) listener();
  };
  const leave = (action: NavigationAction) => {
    if (isOpen && navigation.isFocused()) navigation.dispatch(action);
  };

  const common: ModifierHost<Params, State> = {
    get params() {
      return latest.current.params;
    },
    get state() {
      return now.state;
    },
    get store() {
      return store.getState();
    },
    setState: (fields) => change({ state: { ...now.state, ...fields } }),
    isOpen: () => isOpen,
    close: (screens = 1) => leave(StackActions.pop(screens)),
    replace: (...route) => leave(StackActions.replace(...route)),
  };
  const offered = () => latest.current.hostMethods as Record<string, (...args: unknown[]) => unknown>;
  const calls = Object.keys(hostMethods ?? {}).map((name) => [
    name,
    (...args: unknown[]) => offered()[name]?.(...args),
  ]);
  const host: ModifierHost<Params, State> & Offers = Object.assign(common, Object.fromEntries(calls));

  const setUp = () => {
    if (needsKey && !key) return;
    const load = getOwnEntry(table, key);
    const modifier = (load?.()(host as never) ?? {}) as Built;
    const defaultData: Partial<State> = modifier.defaultData ?? {};
    const state = { ...now.state, ready: true, ...(latest.current.getInitialState?.(defaultData) ?? defaultData) };
    change({ state, modifier, isSetUp: true });
  };

  return {
    host,
    read: () => now,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    open(delay = 0) {
      isOpen = true;
      const timer = delay ? setTimeout(setUp, delay) : void setUp();
      return () => {
        clearTimeout(timer);
        isOpen = false;
        now.modifier.willUnmount?.();
      };
    },
  };
}
