import { shallowEqual } from 'react-redux';

type Change<State, Props> = Partial<State> | ((state: State, props: Props) => Partial<State> | null | undefined);

/**
 * State outside React, which a component renders with `useSyncExternalStore`. `state` contains a change immediately,
 * even before the component has rendered it.
 */
export class ExternalStore<State extends object, Props> {
  state: State;
  props: Props;
  /** Whether the component is mounted. Otherwise, `setState` does nothing. */
  _mounted = false;

  private changeCount = 0;
  private notifyComponent?: () => void;
  private renderCallbacks: (() => void)[] = [];

  constructor(state: State, props: Props) {
    this.state = state;
    this.props = props;
  }

  /** Calls `onRendered` when the component has rendered the change. */
  setState = (change: Change<State, Props>, onRendered?: () => void): void => {
    if (!this._mounted) return;
    const changedFields = typeof change === 'function' ? change(this.state, this.props) : change;
    const newState = { ...this.state, ...changedFields };
    const hasChanged = !shallowEqual(newState, this.state);
    if (!hasChanged && !onRendered) return;

    if (hasChanged) this.state = newState;
    if (onRendered) this.renderCallbacks.push(onRendered);
    // Also render the component if only `onRendered` was passed, because the callback waits for a render.
    this.changeCount += 1;
    this.notifyComponent?.();
  };

  subscribe = (notifyComponent: () => void) => {
    this.notifyComponent = notifyComponent;
    return () => {
      this.notifyComponent = undefined;
    };
  };

  getChangeCount = () => this.changeCount;

  /**
   * Removes and returns the callbacks that wait for a render. Returns none if the component has not rendered the latest
   * change yet.
   */
  protected takeRenderCallbacks(renderedChangeCount: number): (() => void)[] {
    const isUpToDate = renderedChangeCount === this.changeCount;
    return isUpToDate ? this.renderCallbacks.splice(0) : [];
  }
}
