type ClassComponent = {
  // biome-ignore lint/suspicious/noExplicitAny: each component has a state of its own
  setState(state: any, callback?: () => void): void;
  _setState?: ClassComponent['setState'];
  /** The component sets this to true when it mounts, and to false when it unmounts. */
  _mounted?: boolean;
};

/**
 * Returns a replacement for the `setState` of a class component. After the component has unmounted, the replacement
 * does nothing, for example when a response arrives late.
 * @unused
 */
export function mountedSetState(component?: ClassComponent | null): ClassComponent['setState'] {
  // Save the original `setState`, because the component's `setState` is then replaced with the function below.
  if (component) component._setState ??= component.setState;
  return (state, callback) => {
    if (component?._mounted) component._setState?.(state, callback);
  };
}
