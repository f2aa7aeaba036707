import { shallowEqual } from 'react-redux';

type Change<State, Props> = Partial<State> | ((state: State, props: Props) => Partial<State> | null | undefined);

/**
 * Keeps the state of a component outside React. `setState` changes `state` immediately, and not only in the next
 * render.
 */
export class ExternalStore<State extends object, Props> {
  state: State;
  props: Props;
  _mounted = false;

  private changeCount = 0;
  private notifyComponent?: () => void;
  private renderCallbacks: (() => void)[] = [];

  constructor(state: State, props: Props) {
    this.state = state;
    this.props = props;
  }

  setState = (change: Change<State, Props>, onRendered?: () => void): void => {
    if (!this._mounted) return;
    const changedFields = typeof change === 'function' ? change(this.state, this.props) : change;
    const newState = { ...this.state, ...changedFields };
    const hasChanged = !shallowEqual(newState, this.state);
    if (!hasChanged && !onRendered) return;

    if (hasChanged) this.state = newState;
    if (onRendered) this.renderCallbacks.push(onRendered);
    // Render the component even if the state is unchanged, because `onRendered` is only called after a render.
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

  /** Returns the `onRendered` callbacks, or none if the component has not rendered the latest change yet. */
  protected takeRenderCallbacks(renderedChangeCount: number): (() => void)[] {
    const isUpToDate = renderedChangeCount === this.changeCount;
    return isUpToDate ? this.renderCallbacks.splice(0) : [];
  }
}
