import type { RouteArgs } from '../navigation/Route';
import type { RootState } from '../store/rootReducer';

/*
 * Some screens are used for many purposes, such as a dialog or a list for choosing an item. The route params of such a
 * screen contain a key. The modifier for that key provides the texts and actions of the screen. Each modifier gets a
 * `screen` object to read the screen's data and to control the screen.
 */

export type ScreenSnapshot<Params, State> = {
  params: Params;
  state: State & { ready: boolean };
  storeState: RootState;
};

/** `params`, `state` and `storeState` always return the current values. */
export type ModifierScreen<Params, State = object> = Readonly<ScreenSnapshot<Params, State>> & {
  /** Updates some fields of the state immediately. Does nothing after the screen has closed. */
  setState: (changes: Partial<State & { ready: boolean }>) => void;
  isOpen: () => boolean;
  /**
   * Goes back by the given number of screens, 1 by default. Does nothing if this screen isn't focused, so that a late
   * response can't close another screen.
   */
  close: (screenCount?: number) => void;
  /** Replaces this screen with another one. Does nothing if this screen isn't focused. */
  replace: (...route: RouteArgs) => void;
};

export type ModifierLifecycle<Params, State> = {
  /**
   * Added to the screen's initial state. With `ready: false`, the screen shows a spinner until `ready` is true.
   */
  defaultData?: Partial<State & { ready: boolean }>;
  /** Selects data from the store. When a selected field changes, the screen renders and `didUpdate` runs. */
  watch?: (storeState: RootState) => unknown;
  /**
   * Runs once, after the screen has rendered with its texts and actions. Never runs if the screen closes before its
   * `delay` has ended.
   */
  didMount?: () => void;
  /** Runs after the params, the state or the data from `watch` have changed. */
  didUpdate?: (previousSnapshot: ScreenSnapshot<Params, State>) => void;
  /** Runs when the screen closes or its key changes. */
  willUnmount?: () => void;
};

/**
 * Adapts a screen to one purpose: returns the texts and actions (`Members`) that the screen uses for this purpose. Can
 * call the `ScreenMethods`, which only this screen offers.
 */
export type Modifier<Params, State, Members, ScreenMethods = unknown> = (
  screen: ModifierScreen<Params, State> & ScreenMethods,
) => Members & ModifierLifecycle<Params, State>;

/**
 * Each entry loads the code of one modifier when the screen needs it:
 * `{ [ModalKeys.ReportOrderIssue]: () => require('@/modules/orders/modifiers/ReportOrderIssue').ReportOrderIssue }`.
 */
export type ModifierTable<Key extends string> = Record<Key, () => (screen: never) => object>;

/**
 * The route params that a screen needs for one of its purposes (`Key`). `ParamsByKey` doesn't contain purposes that
 * need no params.
 */
export type ParamsOf<Key, ParamsByKey> = Key extends keyof ParamsByKey ? ParamsByKey[Key] : unknown;

/** The route params of a screen with several purposes: the key of one purpose, and the params that it needs. */
export type KeyedParams<Key extends string, ParamsByKey = unknown, KeyParam extends string = '__modifierKey'> = {
  [EachKey in Key]: Record<KeyParam, EachKey> & ParamsOf<EachKey, ParamsByKey>;
}[Key];
