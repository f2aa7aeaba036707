import type { RouteArgs } from '../navigation/Route';
import type { RootState } from '../store/rootReducer';

/** What a host has at one moment. */
export type HostSnapshot<Params, State> = { params: Params; state: State & { ready: boolean }; store: RootState };

/** What every host offers to its modifier. `params`, `state` and `store` are the present ones whenever they are read. */
export type ModifierHost<Params, State = object> = Readonly<HostSnapshot<Params, State>> & {
  /** Lays the change over the state, at once; after the host has closed it does nothing. */
  setState: (change: Partial<State & { ready: boolean }>) => void;
  isOpen: () => boolean;
  /** Goes back so many screens, the host counted in. Only while it is in front: a late reply closes nothing else. */
  close: (screens?: number) => void;
  /** Puts another screen in the host's place, only while it is in front. */
  replace: (...route: RouteArgs) => void;
};

/** What a modifier of any host may bring. */
export type ModifierLifecycle<Params, State> = {
  /** Laid over the host's state at setup. With `ready: false` the host waits until the modifier sets it. */
  defaultData?: Partial<State & { ready: boolean }>;
  /** What it reads of the store: the host is drawn again, and `didUpdate` runs, when a field of this changes. */
  watch?: (store: RootState) => unknown;
  /** The state of the setup is drawn. */
  didMount?: () => void;
  /** Parameters, state or what is watched have changed. */
  didUpdate?: (before: HostSnapshot<Params, State>) => void;
  /** The host closes, or turns to another key. */
  willUnmount?: () => void;
};

/** One use of a host, built once at setup. `Members` is what that host asks of it, `Offers` what it gives besides. */
export type Modifier<Params, State, Members, Offers = unknown> = (
  host: ModifierHost<Params, State> & Offers,
) => Members & ModifierLifecycle<Params, State>;

/** One line for every key, which loads its modifier: `[ModalKeys.Some]: () => require('…').some`. */
export type ModifierTable<Key extends string> = Record<Key, () => (host: never) => object>;

/** The parameters that go with one key; `Own` lists those of the keys that have any. */
export type ParamsOf<Key, Own> = Key extends keyof Own ? Own[Key] : unknown;

/** A key with the parameters that belong to it. No other key compiles. */
export type KeyedParams<Key extends string, Own = unknown, Name extends string = '__modifierKey'> = {
  [Each in Key]: Record<Name, Each> & ParamsOf<Each, Own>;
}[Key];
