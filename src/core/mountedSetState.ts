type StateHolder = {
  // biome-ignore lint/suspicious/noExplicitAny: each component has a state of its own
  setState(state: any, done?: () => void): void;
  _setState?: StateHolder['setState'];
  /** The component sets it when it opens and takes it back when it closes. */
  _mounted?: boolean;
};

/** For a class component, in place of its own `setState`: late replies change nothing once it has closed. @unused */
export function mountedSetState(component?: StateHolder | null): StateHolder['setState'] {
  if (component) component._setState ??= component.setState;
  return (state, done) => {
    if (component?._mounted) component._setState?.(state, done);
  };
}
