import { shallowEqual } from 'react-redux';

type Change<State, Props> = Partial<State> | ((state: State, props: Props) => Partial<State> | null | undefined);

/** State that a plain object holds and a component draws. A change counts at once, and is drawn a moment later. */
export class HostStore<State extends object, Props> {
  state: State;
  props: Props;
  /** False before the screen is drawn and after it has closed: then nothing changes. */
  _mounted = false;

  private changes = 0;
  private redraw?: () => void;
  private whenDrawn: (() => void)[] = [];

  constructor(state: State, props: Props) {
    this.state = state;
    this.props = props;
  }

  /** `done` runs when the change is drawn. */
  setState = (change: Change<State, Props>, done?: () => void): void => {
    if (!this._mounted) return;
    const next = { ...this.state, ...(typeof change === 'function' ? change(this.state, this.props) : change) };
    if (!shallowEqual(next, this.state)) this.state = next;
    else if (!done) return;
    if (done) this.whenDrawn.push(done);
    this.changes += 1;
    this.redraw?.();
  };

  subscribe = (redraw: () => void) => {
    this.redraw = redraw;
    return () => {
      this.redraw = undefined;
    };
  };

  countChanges = () => this.changes;

  /** Takes the tasks that wait for what was just drawn; none while a later change isn't drawn yet. */
  protected takeDue(drawnChanges: number): (() => void)[] {
    return drawnChanges === this.changes ? this.whenDrawn.splice(0) : [];
  }
}
