import type { SnackbarShowOptions } from './types';

/** What a host holds. The message stays after hiding, until the host has been free for a moment. */
export type HostState = { message?: SnackbarShowOptions; visible: boolean };

const nothing: HostState = { visible: false };
const timeOnScreen = 3000;
const pauseAfter = 1000;

type HostKind = { named: boolean; root?: boolean; takesOver?: boolean; returnsMessage?: boolean };

/**
 * Decides which host shows which message, and for how long. Hosts open and close with their screens, draw what they
 * hold and report how far the drawing is.
 */
export class Snackbars {
  private states = new Map<string, HostState>();
  private waiting = new Map<string, SnackbarShowOptions>();
  private timers = new Map<string, ReturnType<typeof setTimeout>>();
  /** Hosts with a message on screen, so that it can't be replaced unseen. One that was just hidden still is there. */
  private drawn = new Set<string>();
  private named = new Set<string>();
  /** Nameless hosts, the newest first. */
  private nameless: string[] = [];
  private root?: string;
  /** Hosts that leave what they show to the one before them. */
  private guests = new Set<string>();
  /** When the message of a host has been seen long enough. */
  private ends = new Map<string, number>();
  private listeners = new Set<() => void>();

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  stateOf = (host: string) => this.states.get(host) ?? nothing;

  show(options: SnackbarShowOptions) {
    const host = this.hostFor(options);
    if (!host) return;

    const { message } = this.stateOf(host);
    const sameMessage = !!options.instanceID && options.instanceID === message?.instanceID;
    if (this.drawn.has(host) && !sameMessage) {
      this.waiting.set(host, options);
      this.hide(host);
    } else {
      this.put(host, { ...options });
    }
  }

  /** Without a host it is the newest message at a nameless one: another may have opened since. */
  hide(host = this.nameless.find((one) => this.stateOf(one).visible)) {
    if (!host || !this.stateOf(host).visible) return;
    if (!this.drawn.has(host)) return this.free(host);
    this.stopTimer(host);
    this.stateOf(host).message?.componentWillHide?.();
    this.set(host, { ...this.stateOf(host), visible: false });
  }

  open(host: string, { named, root, takesOver, returnsMessage }: HostKind) {
    if (root) this.root ??= host;
    if (returnsMessage) this.guests.add(host);
    if (named) {
      this.named.add(host);
      this.fetchFromStandIn(host);
      return;
    }
    const previous = this.nameless[0];
    const others = this.nameless.filter((other) => other !== host);
    // The root serves where no other host does, also when it opens after them.
    this.nameless = root ? [...others, host] : [host, ...others];
    if (takesOver && previous && previous !== host) this.takeOver(previous, host);
  }

  close(host: string) {
    const message = this.shownAt(host);
    this.named.delete(host);
    this.nameless = this.nameless.filter((other) => other !== host);
    if (this.root === host) this.root = undefined;
    const heir = this.guests.delete(host) ? this.nameless[0] : message?.fallbackToRoot && this.root;
    if (message && heir) this.put(heir, message);
    this.free(host);
  }

  /** The host has drawn its message, or an update of it. */
  appeared(host: string) {
    this.drawn.add(host);
    this.stateOf(host).message?.componentWillShow?.();
  }

  /** The host draws its message no more, or is about to draw another one. */
  disappeared(host: string) {
    this.drawn.delete(host);
  }

  /** The message has fully come in. */
  entered(host: string) {
    const { message } = this.stateOf(host);
    message?.componentDidShow?.();
    const time = message?.visibilityTime || timeOnScreen;
    this.ends.set(host, Date.now() + time);
    this.startTimer(host, time, () => this.hide(host));
  }

  /** The message has fully gone out. */
  left(host: string) {
    this.stateOf(host).message?.componentDidHide?.();
    this.startTimer(host, pauseAfter, () => this.free(host));
  }

  /** What another host can go on showing, for the rest of its time. */
  private shownAt(host: string): SnackbarShowOptions | undefined {
    const { message, visible } = this.stateOf(host);
    if (!message || !visible) return undefined;
    const end = this.ends.get(host);
    return end ? { ...message, visibilityTime: Math.max(1, end - Date.now()) } : message;
  }

  /** Empties the host for the message that waits for it. */
  private free(host: string) {
    const next = this.waiting.get(host);
    this.waiting.delete(host);
    this.empty(host);
    if (next) this.show(next);
  }

  private hostFor({ target, fallbackToGeneric }: SnackbarShowOptions) {
    if (!target || (fallbackToGeneric && !this.named.has(target))) return this.nameless[0];
    return target;
  }

  /** A message for a named host that wasn't open moves there from the host that stood in. */
  private fetchFromStandIn(host: string) {
    for (const other of this.states.keys()) {
      const message = this.shownAt(other);
      if (other === host || message?.target !== host || !message.fallbackToGeneric) continue;
      this.empty(other);
      this.put(host, message);
    }
  }

  private takeOver(previous: string, host: string) {
    const message = this.shownAt(previous);
    if (!message) return;
    this.empty(previous);
    if (!message.willClearPrevious) this.put(host, { ...message, fallbackToRoot: false });
  }

  private put(host: string, message: SnackbarShowOptions) {
    this.stopTimer(host);
    this.ends.delete(host);
    this.set(host, { message, visible: true });
  }

  private empty(host: string) {
    this.stopTimer(host);
    this.ends.delete(host);
    this.drawn.delete(host);
    this.set(host, undefined);
  }

  private set(host: string, state: HostState | undefined) {
    if (state) this.states.set(host, state);
    else this.states.delete(host);
    for (const listener of this.listeners) listener();
  }

  private startTimer(host: string, time: number, task: () => void) {
    this.stopTimer(host);
    this.timers.set(host, setTimeout(task, time));
  }

  private stopTimer(host: string) {
    clearTimeout(this.timers.get(host));
  }
}
