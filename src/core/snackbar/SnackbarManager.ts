import type { SnackbarShowOptions } from './types';

/** A hidden message stays in the state, because its `componentDidHide` is called after the fade-out. */
type HostState = { message?: SnackbarShowOptions; isVisible: boolean };

const emptyState: HostState = { isVisible: false };

const defaultVisibilityMs = 3000;
const pauseBetweenMessagesMs = 1000;

type HostOptions = {
  /** A host with an `id` only shows messages whose `target` is this id. */
  isNamed: boolean;
  isRoot?: boolean;
  willConsumeExisting?: boolean;
  isOverlay?: boolean;
};

/** Decides which host shows which message, and for how long. A host is a `SnackbarConsumer` on the focused screen. */
export class SnackbarManager {
  private hostStates = new Map<string, HostState>();
  private waitingMessages = new Map<string, SnackbarShowOptions>();
  private hostTimers = new Map<string, ReturnType<typeof setTimeout>>();
  /** After `hide`, a host stays in this set until React has rendered the change. */
  private hostIdsWithRenderedMessage = new Set<string>();
  private namedHostIds = new Set<string>();
  /** The newest host comes first. */
  private unnamedHostIds: string[] = [];
  private rootHostId?: string;
  private overlayHostIds = new Set<string>();
  private messageEndTimes = new Map<string, number>();
  private listeners = new Set<() => void>();

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  getState = (hostId: string) => this.hostStates.get(hostId) ?? emptyState;

  show(options: SnackbarShowOptions) {
    const hostId = this.findHost(options);
    if (!hostId) return;

    const currentMessage = this.getState(hostId).message;
    const isUpdate = !!options.instanceID && options.instanceID === currentMessage?.instanceID;
    const mustWait = this.hostIdsWithRenderedMessage.has(hostId) && !isUpdate;
    if (mustWait) {
      this.waitingMessages.set(hostId, options);
      this.hide(hostId);
    } else {
      // Copy the options: if a caller shows the same object again, React would see no change.
      this.setMessage(hostId, { ...options });
    }
  }

  hide(hostId = this.unnamedHostIds.find((unnamedHostId) => this.getState(unnamedHostId).isVisible)) {
    if (!hostId || !this.getState(hostId).isVisible) return;
    const isRendered = this.hostIdsWithRenderedMessage.has(hostId);
    if (!isRendered) {
      this.showNextMessage(hostId);
      return;
    }
    this.stopTimer(hostId);
    this.getState(hostId).message?.componentWillHide?.();
    this.setState(hostId, { ...this.getState(hostId), isVisible: false });
  }

  registerHost(hostId: string, { isNamed, isRoot, willConsumeExisting, isOverlay }: HostOptions) {
    if (isRoot) this.rootHostId ??= hostId;
    if (isOverlay) this.overlayHostIds.add(hostId);
    if (isNamed) {
      this.namedHostIds.add(hostId);
      this.takeTargetedMessage(hostId);
      return;
    }
    const previousHostId = this.unnamedHostIds[0];
    const otherHostIds = this.unnamedHostIds.filter((otherHostId) => otherHostId !== hostId);
    // The root host comes last, because it only shows messages that no other host can show.
    this.unnamedHostIds = isRoot ? [...otherHostIds, hostId] : [hostId, ...otherHostIds];
    if (willConsumeExisting && previousHostId && previousHostId !== hostId)
      this.takeMessageFrom(previousHostId, hostId);
  }

  unregisterHost(hostId: string) {
    const message = this.getVisibleMessage(hostId);
    this.namedHostIds.delete(hostId);
    this.unnamedHostIds = this.unnamedHostIds.filter((otherHostId) => otherHostId !== hostId);
    if (this.rootHostId === hostId) this.rootHostId = undefined;

    const isOverlay = this.overlayHostIds.delete(hostId);
    const fallbackHostId = message?.fallbackToRoot ? this.rootHostId : undefined;
    const nextHostId = isOverlay ? this.unnamedHostIds[0] : fallbackHostId;
    if (message && nextHostId) this.setMessage(nextHostId, message);
    this.showNextMessage(hostId);
  }

  handleMessageRendered(hostId: string) {
    this.hostIdsWithRenderedMessage.add(hostId);
    this.getState(hostId).message?.componentWillShow?.();
  }

  handleMessageHiddenOrReplaced(hostId: string) {
    this.hostIdsWithRenderedMessage.delete(hostId);
  }

  handleFadedIn(hostId: string) {
    const { message } = this.getState(hostId);
    message?.componentDidShow?.();
    const visibilityTime = message?.visibilityTime || defaultVisibilityMs;
    this.messageEndTimes.set(hostId, Date.now() + visibilityTime);
    this.startTimer(hostId, visibilityTime, () => this.hide(hostId));
  }

  handleFadedOut(hostId: string) {
    this.getState(hostId).message?.componentDidHide?.();
    this.startTimer(hostId, pauseBetweenMessagesMs, () => this.showNextMessage(hostId));
  }

  /** Returns the visible message with its remaining time, so that another host can continue to show it. */
  private getVisibleMessage(hostId: string): SnackbarShowOptions | undefined {
    const { message, isVisible } = this.getState(hostId);
    if (!message || !isVisible) return undefined;
    const endTime = this.messageEndTimes.get(hostId);
    if (!endTime) return message;
    // The time must be at least 1, because 0 stands for the default time.
    return { ...message, visibilityTime: Math.max(1, endTime - Date.now()) };
  }

  private showNextMessage(hostId: string) {
    const nextMessage = this.waitingMessages.get(hostId);
    this.waitingMessages.delete(hostId);
    this.clearMessage(hostId);
    if (nextMessage) this.show(nextMessage);
  }

  private findHost({ target, fallbackToGeneric }: SnackbarShowOptions) {
    const newestUnnamedHostId = this.unnamedHostIds[0];
    if (!target) return newestUnnamedHostId;
    const isTargetMissing = !this.namedHostIds.has(target);
    return fallbackToGeneric && isTargetMissing ? newestUnnamedHostId : target;
  }

  /** With `fallbackToGeneric`, another host shows a message until its `target` is registered. */
  private takeTargetedMessage(hostId: string) {
    for (const otherHostId of this.hostStates.keys()) {
      const message = this.getVisibleMessage(otherHostId);
      const isTargetedMessage = message?.target === hostId && message.fallbackToGeneric;
      if (otherHostId === hostId || !isTargetedMessage) continue;
      this.clearMessage(otherHostId);
      this.setMessage(hostId, message);
    }
  }

  private takeMessageFrom(previousHostId: string, hostId: string) {
    const message = this.getVisibleMessage(previousHostId);
    if (!message) return;
    this.clearMessage(previousHostId);
    if (!message.willClearPrevious) this.setMessage(hostId, { ...message, fallbackToRoot: false });
  }

  private setMessage(hostId: string, message: SnackbarShowOptions) {
    this.stopTimer(hostId);
    this.messageEndTimes.delete(hostId);
    this.setState(hostId, { message, isVisible: true });
  }

  private clearMessage(hostId: string) {
    this.stopTimer(hostId);
    this.messageEndTimes.delete(hostId);
    this.hostIdsWithRenderedMessage.delete(hostId);
    this.setState(hostId, undefined);
  }

  private setState(hostId: string, state: HostState | undefined) {
    if (state) this.hostStates.set(hostId, state);
    else this.hostStates.delete(hostId);
    for (const listener of this.listeners) listener();
  }

  private startTimer(hostId: string, milliseconds: number, task: () => void) {
    this.stopTimer(hostId);
    this.hostTimers.set(hostId, setTimeout(task, milliseconds));
  }

  private stopTimer(hostId: string) {
    clearTimeout(this.hostTimers.get(hostId));
  }
}
