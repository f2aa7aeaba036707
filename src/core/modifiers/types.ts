import type { RouteArgs } from '../navigation/Route';
import type { RootState } from '../store/rootReducer';

/*
 * Some screens are used for many purposes, such as a dialog or a list for choosing an item. Such a screen is called a
 * host. Its route params contain a key, and the modifier for that key provides the host's texts and actions.
 */

/** The data that a host had at a certain time. */
export type HostSnapshot<Params, State> = { params: Params; state: State & { ready: boolean }; store: RootState };

/** What a modifier can use of its host. `params`, `state` and `store` always return the current values. */
export type ModifierHost<Params, State = object> = Readonly<HostSnapshot<Params, State>> & {
  /** Updates some fields of the state immediately. Does nothing after the host has closed. */
  setState: (changes: Partial<State & { ready: boolean }>) => void;
  isOpen: () => boolean;
  /**
   * Goes back by the given number of screens, 1 by default. Does nothing if the host isn't focused, so that a late
   * response can't close another screen.
   */
  close: (screenCount?: number) => void;
  /** Replaces the host with another screen. Does nothing if the host isn't focused. */
  replace: (...route: RouteArgs) => void;
};

/** The optional fields of each modifier. */
export type ModifierLifecycle<Params, State> = {
  /**
   * Added to the host's initial state. With `ready: false`, the host shows that it is loading until `ready` is true.
   */
  defaultData?: Partial<State & { ready: boolean }>;
  /** Selects data from the store. When one of the selected fields changes, the host renders and `didUpdate` runs. */
  watch?: (store: RootState) => unknown;
  /** Runs after the host has first rendered with this modifier. */
  didMount?: () => void;
  /** Runs after the params, the state or the data from `watch` have changed. */
  didUpdate?: (previousSnapshot: HostSnapshot<Params, State>) => void;
  /** Runs when the host closes or its key changes. */
  willUnmount?: () => void;
};

/**
 * Creates a modifier when the host opens. `Members` are the fields that the host requires, such as a title.
 * `HostMethods` are the functions that this host offers in addition to those of `ModifierHost`.
 */
export type Modifier<Params, State, Members, HostMethods = unknown> = (
  host: ModifierHost<Params, State> & HostMethods,
) => Members & ModifierLifecycle<Params, State>;

/** Loads the modifier for each key: `[ModalKeys.Some]: () => require('…').some`. */
export type ModifierTable<Key extends string> = Record<Key, () => (host: never) => object>;

/** The route params for one key. `ParamsByKey` only contains the keys that have params. */
export type ParamsOf<Key, ParamsByKey> = Key extends keyof ParamsByKey ? ParamsByKey[Key] : unknown;

/** The route params of a host: a key, together with the params for that key. */
export type KeyedParams<Key extends string, ParamsByKey = unknown, KeyParam extends string = '__modifierKey'> = {
  [EachKey in Key]: Record<KeyParam, EachKey> & ParamsOf<EachKey, ParamsByKey>;
}[Key];
