import type { SnackbarShowOptions } from './types';

/** A message stays in the state after it is hidden, until its host can show the next one. */
type HostState = { message?: SnackbarShowOptions; isVisible: boolean };

const emptyState: HostState = { isVisible: false };

/** How long a message is visible, in milliseconds. */
const defaultVisibilityTime = 3000;
/** The pause between two messages at the same host, in milliseconds. */
const pauseBetweenMessages = 1000;

type HostOptions = {
  /** A named host shows only the messages whose `target` is its id. */
  isNamed: boolean;
  isRoot?: boolean;
  willConsumeExisting?: boolean;
  returnsMessage?: boolean;
};

/**
 * Decides which host shows which message, and for how long. A host is a mounted `SnackbarConsumer`, identified by an
 * id. Hosts open and close with their screens. They render the message in their state, and report when it appears and
 * disappears.
 */
export class SnackbarManager {
  private states = new Map<string, HostState>();
  /** Messages that wait until the previous message of their host has disappeared. */
  private waitingMessages = new Map<string, SnackbarShowOptions>();
  private timers = new Map<string, ReturnType<typeof setTimeout>>();
  /**
   * Hosts that currently render a visible message. A new message has to wait until it is hidden. After `hide`, a host
   * stays in this set until React has rendered the change.
   */
  private hostsWithRenderedMessage = new Set<string>();
  private namedHosts = new Set<string>();
  /** Hosts for messages without a `target`, the newest first. */
  private unnamedHosts: string[] = [];
  private rootHost?: string;
  /** Hosts with `returnsMessage`. When they close, the previous host continues to show their message. */
  private returningHosts = new Set<string>();
  /** When each host's message will have been visible for its full time. */
  private messageEndTimes = new Map<string, number>();
  private listeners = new Set<() => void>();

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  getState = (host: string) => this.states.get(host) ?? emptyState;

  show(options: SnackbarShowOptions) {
    const host = this.findHost(options);
    if (!host) return;

    const currentMessage = this.getState(host).message;
    const isUpdate = !!options.instanceID && options.instanceID === currentMessage?.instanceID;
    const mustWait = this.hostsWithRenderedMessage.has(host) && !isUpdate;
    if (mustWait) {
      this.waitingMessages.set(host, options);
      this.hide(host);
    } else {
      this.setMessage(host, { ...options });
    }
  }

  /** Hides the message of a host. Without a host, hides the visible message of the newest unnamed host that has one. */
  hide(host = this.unnamedHosts.find((unnamedHost) => this.getState(unnamedHost).isVisible)) {
    if (!host || !this.getState(host).isVisible) return;
    if (!this.hostsWithRenderedMessage.has(host)) {
      this.showNextMessage(host);
      return;
    }
    this.stopTimer(host);
    this.getState(host).message?.componentWillHide?.();
    this.setState(host, { ...this.getState(host), isVisible: false });
  }

  openHost(host: string, { isNamed, isRoot, willConsumeExisting, returnsMessage }: HostOptions) {
    if (isRoot) this.rootHost ??= host;
    if (returnsMessage) this.returningHosts.add(host);
    if (isNamed) {
      this.namedHosts.add(host);
      this.takeOwnMessage(host);
      return;
    }
    const previousHost = this.unnamedHosts[0];
    const otherHosts = this.unnamedHosts.filter((otherHost) => otherHost !== host);
    // The root host is always the last one: it shows messages only if no other unnamed host is open.
    this.unnamedHosts = isRoot ? [...otherHosts, host] : [host, ...otherHosts];
    if (willConsumeExisting && previousHost && previousHost !== host) this.takeMessageFrom(previousHost, host);
  }

  closeHost(host: string) {
    const message = this.getVisibleMessage(host);
    this.namedHosts.delete(host);
    this.unnamedHosts = this.unnamedHosts.filter((otherHost) => otherHost !== host);
    if (this.rootHost === host) this.rootHost = undefined;

    const returnsMessage = this.returningHosts.delete(host);
    const fallbackHost = message?.fallbackToRoot ? this.rootHost : undefined;
    const nextHost = returnsMessage ? this.unnamedHosts[0] : fallbackHost;
    if (message && nextHost) this.setMessage(nextHost, message);
    this.showNextMessage(host);
  }

  /** Called when the host has rendered a new or updated message. */
  handleMessageRendered(host: string) {
    this.hostsWithRenderedMessage.add(host);
    this.getState(host).message?.componentWillShow?.();
  }

  /** Called when the host has rendered that the message is hidden, and before it renders an updated message. */
  handleMessageHidden(host: string) {
    this.hostsWithRenderedMessage.delete(host);
  }

  /** Called when the message has faded in. */
  handleFadedIn(host: string) {
    const { message } = this.getState(host);
    message?.componentDidShow?.();
    const visibilityTime = message?.visibilityTime || defaultVisibilityTime;
    this.messageEndTimes.set(host, Date.now() + visibilityTime);
    this.startTimer(host, visibilityTime, () => this.hide(host));
  }

  /** Called when the message has faded out. */
  handleFadedOut(host: string) {
    this.getState(host).message?.componentDidHide?.();
    this.startTimer(host, pauseBetweenMessages, () => this.showNextMessage(host));
  }

  /** Returns the visible message of a host, with its remaining time, so that another host can continue to show it. */
  private getVisibleMessage(host: string): SnackbarShowOptions | undefined {
    const { message, isVisible } = this.getState(host);
    if (!message || !isVisible) return undefined;
    const endTime = this.messageEndTimes.get(host);
    if (!endTime) return message;
    return { ...message, visibilityTime: Math.max(1, endTime - Date.now()) };
  }

  private showNextMessage(host: string) {
    const nextMessage = this.waitingMessages.get(host);
    this.waitingMessages.delete(host);
    this.clearMessage(host);
    if (nextMessage) this.show(nextMessage);
  }

  private findHost({ target, fallbackToGeneric }: SnackbarShowOptions) {
    const newestUnnamedHost = this.unnamedHosts[0];
    if (!target) return newestUnnamedHost;
    const isTargetMissing = !this.namedHosts.has(target);
    return fallbackToGeneric && isTargetMissing ? newestUnnamedHost : target;
  }

  /** Moves a message to its target host when that host opens. Until then, an unnamed host shows the message. */
  private takeOwnMessage(host: string) {
    for (const otherHost of this.states.keys()) {
      const message = this.getVisibleMessage(otherHost);
      const isOwnMessage = message?.target === host && message.fallbackToGeneric;
      if (otherHost === host || !isOwnMessage) continue;
      this.clearMessage(otherHost);
      this.setMessage(host, message);
    }
  }

  private takeMessageFrom(previousHost: string, host: string) {
    const message = this.getVisibleMessage(previousHost);
    if (!message) return;
    this.clearMessage(previousHost);
    if (!message.willClearPrevious) this.setMessage(host, { ...message, fallbackToRoot: false });
  }

  private setMessage(host: string, message: SnackbarShowOptions) {
    this.stopTimer(host);
    this.messageEndTimes.delete(host);
    this.setState(host, { message, isVisible: true });
  }

  private clearMessage(host: string) {
    this.stopTimer(host);
    this.messageEndTimes.delete(host);
    this.hostsWithRenderedMessage.delete(host);
    this.setState(host, undefined);
  }

  private setState(host: string, state: HostState | undefined) {
    if (state) this.states.set(host, state);
    else this.states.delete(host);
    for (const listener of this.listeners) listener();
  }

  private startTimer(host: string, milliseconds: number, task: () => void) {
    this.stopTimer(host);
    this.timers.set(host, setTimeout(task, milliseconds));
  }

  private stopTimer(host: string) {
    clearTimeout(this.timers.get(host));
  }
}
