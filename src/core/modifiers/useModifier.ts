import { type NavigationAction, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { shallowEqual } from 'react-redux';

import { StackActions } from '@/core/navigation/StackActions';

import { store } from '../store/store';
import { useAppSelector } from '../store/useAppSelector';
import { getValueByKey } from '../values';
import type { ModifierLifecycle, ModifierScreen, ModifierTable, ScreenSnapshot } from './types';

type Options<Params, State, ScreenMethods> = {
  /** The modifiers by key. Each modifier provides the texts and actions for one purpose of the screen. */
  table: ModifierTable<string>;
  /** The key in `table`, from the screen's route params. */
  key: string | undefined;
  params: Params;
  initialState: State;
  /** How long the screen waits after opening before it loads its texts and actions, in milliseconds. */
  delay?: number;
  /** If true, a screen without a `key` shows nothing but a spinner. */
  needsKey?: boolean;
  /** Returns values for the screen's initial state, for example `defaultData` and some of the route params. */
  getInitialState?: (defaultData: Partial<State>) => Partial<State>;
  /** Functions of the screen that the modifier can call. */
  screenMethods?: ScreenMethods;
};

/** Returns the screen's state and its modifier (the texts and actions for `key`). A new key replaces both. */
export function useModifier<Params, State extends object, Members, ScreenMethods = unknown>(
  options: Options<Params, State, ScreenMethods>,
) {
  const { key, params } = options;
  const navigation = useNavigation();
  const optionsRef = useRef(options);
  // An action can run long after it was created, so `screen.params` reads the latest params from this ref.
  optionsRef.current = options;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each key needs its own modifier and state
  const runner = useMemo(
    () => createModifierRunner<Params, State, Members, ScreenMethods>(optionsRef, navigation),
    [key],
  );
  const { state, modifier, isCreated } = useSyncExternalStore(runner.subscribe, runner.getSnapshot);
  const watchedData = useAppSelector((rootState) => modifier.watch?.(rootState), shallowEqual);

  const firstRunnerRef = useRef(runner);
  useLayoutEffect(() => {
    // When `key` changes later, the screen is already open, so its new texts and actions need no delay.
    const isFirstKey = runner === firstRunnerRef.current;
    return runner.start(isFirstKey ? optionsRef.current.delay : 0);
  }, [runner]);

  const previousUpdateRef = useRef<{ modifier: object; snapshot: ScreenSnapshot<Params, State> }>(undefined);
  const notifyModifier = useEffectEvent(() => {
    const previousUpdate = previousUpdateRef.current;
    previousUpdateRef.current = { modifier, snapshot: { params, state, storeState: store.getState() } };
    if (previousUpdate?.modifier === modifier) modifier.didUpdate?.(previousUpdate.snapshot);
    else modifier.didMount?.();
  });
  useEffect(() => {
    if (isCreated) notifyModifier();
  }, [isCreated, params, state, watchedData]);

  return { screen: runner.screen, state, modifier };
}

type Navigation = {
  isFocused: () => boolean;
  dispatch: (action: NavigationAction) => void;
};

/**
 * Loads the screen's texts and actions for the current `key`, and keeps the screen's state. The state isn't in
 * `useState`, because an action must be able to read a new value immediately after setting it.
 */
function createModifierRunner<Params, State extends object, Members, ScreenMethods>(
  optionsRef: { current: Options<Params, State, ScreenMethods> },
  navigation: Navigation,
) {
  type CreatedModifier = Partial<Members> & ModifierLifecycle<Params, State>;
  const { key, table, needsKey, initialState, screenMethods } = optionsRef.current;
  let snapshot = { state: { ...initialState, ready: false }, modifier: {} as CreatedModifier, isCreated: false };
  let isOpen = false;
  const listeners = new Set<() => void>();

  const updateSnapshot = (changes: Partial<typeof snapshot>) => {
    if (!isOpen) return;
    snapshot = { ...snapshot, ...changes };
    for (const notify of listeners) notify();
  };
  const navigateIfFocused = (action: NavigationAction) => {
    if (isOpen && navigation.isFocused()) navigation.dispatch(action);
  };

  const baseScreen: ModifierScreen<Params, State> = {
    get params() {
      return optionsRef.current.params;
    },
    get state() {
      return snapshot.state;
    },
    get storeState() {
      return store.getState();
    },
    setState: (changes) => updateSnapshot({ state: { ...snapshot.state, ...changes } }),
    isOpen: () => isOpen,
    close: (screenCount = 1) => navigateIfFocused(StackActions.pop(screenCount)),
    replace: (...route) => navigateIfFocused(StackActions.replace(...route)),
  };

  // The screen creates new `screenMethods` in each render, so always call the latest version.
  const getLatestScreenMethods = () =>
    optionsRef.current.screenMethods as Record<string, (...args: unknown[]) => unknown>;
  const stableScreenMethods = Object.keys(screenMethods ?? {}).map((name) => {
    const callLatestScreenMethod = (...args: unknown[]) => getLatestScreenMethods()[name]?.(...args);
    return [name, callLatestScreenMethod];
  });
  const screen: ModifierScreen<Params, State> & ScreenMethods = Object.assign(
    baseScreen,
    Object.fromEntries(stableScreenMethods),
  );

  const createModifier = () => {
    if (needsKey && !key) return;
    const loadModifier = getValueByKey(table, key);
    const modifier = (loadModifier?.()(screen as never) ?? {}) as CreatedModifier;
    const defaultData: Partial<State> = modifier.defaultData ?? {};
    const modifierState = optionsRef.current.getInitialState?.(defaultData) ?? defaultData;
    updateSnapshot({ state: { ...snapshot.state, ready: true, ...modifierState }, modifier, isCreated: true });
  };

  return {
    screen,
    getSnapshot: () => snapshot,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    start(delayMs = 0) {
      isOpen = true;
      let timer: ReturnType<typeof setTimeout> | undefined;
      if (delayMs) timer = setTimeout(createModifier, delayMs);
      else createModifier();
      return () => {
        clearTimeout(timer);
        isOpen = false;
        snapshot.modifier.willUnmount?.();
      };
    },
  };
}
