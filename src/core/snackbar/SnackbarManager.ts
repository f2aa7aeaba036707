/*
 * Keeps one message state per consumer id and moves messages through it. `show` picks a consumer
 * and either sets its state or parks the message and hides the current one; subscribers are then
 * notified. The consumer reports progress back through the `handle…` methods: the fade-in report
 * starts the visibility timer, which calls `hide`, and the fade-out report starts the pause, after
 * which the parked message is shown. Registering and unregistering consumers can move a visible
 * message between them.
 */
import type { SnackbarShowOptions } from './types';

/** A hidden message stays in the state, because its `componentDidHide` is called after the fade-out. */
type ConsumerState = { message?: SnackbarShowOptions; isVisible: boolean };

/**
 * One shared object, because `useSyncExternalStore` compares snapshots by identity: a new object
 * for each call would make React render again and again.
 */
const emptyState: ConsumerState = { isVisible: false };

const defaultVisibilityMs = 3000;
const pauseBetweenMessagesMs = 1000;

type ConsumerOptions = {
  /** Whether the `SnackbarConsumer` has an `id`. It then only shows messages whose `target` equals this `id`. */
  isNamed: boolean;
  isRoot?: boolean;
  willConsumeExisting?: boolean;
  /**
   * When such a consumer unregisters, its visible message goes to the newest remaining unnamed
   * consumer, even without `fallbackToRoot`.
   */
  isOverlay?: boolean;
};

/** Decides which `SnackbarConsumer` of the focused screen shows which message, and for how long. */
export class SnackbarManager {
  private consumerStates = new Map<string, ConsumerState>();
  /**
   * Holds one message per consumer, so a newer waiting message overwrites an older one.
   */
  private waitingMessages = new Map<string, SnackbarShowOptions>();
  /**
   * The visibility time and the pause share one timer per consumer, so starting either cancels the
   * other.
   */
  private consumerTimers = new Map<string, ReturnType<typeof setTimeout>>();
  private consumerIdsWithRenderedMessage = new Set<string>();
  private namedConsumerIds = new Set<string>();
  /** Starts with the `SnackbarConsumer` that was mounted last, because it shows the messages without a `target`. */
  private unnamedConsumerIds: string[] = [];
  private rootConsumerId?: string;
  private overlayConsumerIds = new Set<string>();
  /**
   * Set when the fade-in ends. Without an entry, a message that moves keeps its full time.
   */
  private messageEndTimes = new Map<string, number>();
  private listeners = new Set<() => void>();

  /**
   * An arrow function, like `getState`, because `useSnackbarData` takes both off the manager and
   * calls them without it.
   */
  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  getState = (consumerId: string) => this.consumerStates.get(consumerId) ?? emptyState;

  show(options: SnackbarShowOptions) {
    const consumerId = this.findConsumer(options);
    if (!consumerId) return;

    const currentMessage = this.getState(consumerId).message;
    // The check for a missing `instanceID` keeps two messages without one from counting as the
    // same message.
    const isUpdate = !!options.instanceID && options.instanceID === currentMessage?.instanceID;
    const mustWait = this.consumerIdsWithRenderedMessage.has(consumerId) && !isUpdate;
    if (mustWait) {
      // Must be stored before the hiding starts. If the current message is already fading out,
      // `hide` returns early and the timer of `handleFadedOut` picks this one up.
      this.waitingMessages.set(consumerId, options);
      this.hide(consumerId);
    } else {
      // Copy the options: if a caller shows the same object again, React would see no change.
      this.setMessage(consumerId, { ...options });
    }
  }

  hide(consumerId = this.unnamedConsumerIds.find((unnamedConsumerId) => this.getState(unnamedConsumerId).isVisible)) {
    if (!consumerId || !this.getState(consumerId).isVisible) return;
    const isRendered = this.consumerIdsWithRenderedMessage.has(consumerId);
    // A message that was never rendered has no fade-out to wait for, so the next one is shown
    // directly.
    if (!isRendered) {
      this.showNextMessage(consumerId);
      return;
    }
    this.stopTimer(consumerId);
    this.getState(consumerId).message?.componentWillHide?.();
    this.setState(consumerId, { ...this.getState(consumerId), isVisible: false });
  }

  registerConsumer(consumerId: string, { isNamed, isRoot, willConsumeExisting, isOverlay }: ConsumerOptions) {
    if (isRoot) this.rootConsumerId ??= consumerId;
    if (isOverlay) this.overlayConsumerIds.add(consumerId);
    if (isNamed) {
      this.namedConsumerIds.add(consumerId);
      this.takeTargetedMessage(consumerId);
      return;
    }
    // Read before the list changes. It can be this same consumer if it registers again, hence the
    // comparison below.
    const previousConsumerId = this.unnamedConsumerIds[0];
    const otherConsumerIds = this.unnamedConsumerIds.filter((otherConsumerId) => otherConsumerId !== consumerId);
    // The `SnackbarConsumer` at the root of the app comes last, because it is only used if there is no other.
    this.unnamedConsumerIds = isRoot ? [...otherConsumerIds, consumerId] : [consumerId, ...otherConsumerIds];
    if (willConsumeExisting && previousConsumerId && previousConsumerId !== consumerId)
      this.takeMessageFrom(previousConsumerId, consumerId);
  }

  unregisterConsumer(consumerId: string) {
    // Must be read first, because `showNextMessage` clears the state at the end.
    const message = this.getVisibleMessage(consumerId);
    this.namedConsumerIds.delete(consumerId);
    this.unnamedConsumerIds = this.unnamedConsumerIds.filter((otherConsumerId) => otherConsumerId !== consumerId);
    // Happens before the fallback is chosen, so that a closing root doesn't hand its message to
    // itself.
    if (this.rootConsumerId === consumerId) this.rootConsumerId = undefined;

    const isOverlay = this.overlayConsumerIds.delete(consumerId);
    const fallbackConsumerId = message?.fallbackToRoot ? this.rootConsumerId : undefined;
    const nextConsumerId = isOverlay ? this.unnamedConsumerIds[0] : fallbackConsumerId;
    if (message && nextConsumerId) this.setMessage(nextConsumerId, message);
    // This consumer has left the list by now, so a waiting message without a `target` goes to the
    // newest remaining one.
    this.showNextMessage(consumerId);
  }

  handleMessageRendered(consumerId: string) {
    this.consumerIdsWithRenderedMessage.add(consumerId);
    this.getState(consumerId).message?.componentWillShow?.();
  }

  handleMessageHiddenOrReplaced(consumerId: string) {
    this.consumerIdsWithRenderedMessage.delete(consumerId);
  }

  handleFadedIn(consumerId: string) {
    const { message } = this.getState(consumerId);
    message?.componentDidShow?.();
    const visibilityTime = message?.visibilityTime || defaultVisibilityMs;
    // Lets `getVisibleMessage` work out the rest: a message of 3000 ms that moves 2000 ms after
    // its fade-in gets a `visibilityTime` of 1000.
    this.messageEndTimes.set(consumerId, Date.now() + visibilityTime);
    this.startTimer(consumerId, visibilityTime, () => this.hide(consumerId));
  }

  handleFadedOut(consumerId: string) {
    this.getState(consumerId).message?.componentDidHide?.();
    this.startTimer(consumerId, pauseBetweenMessagesMs, () => this.showNextMessage(consumerId));
  }

  /** Returns the visible message with its remaining time, so that another `SnackbarConsumer` can take it over. */
  private getVisibleMessage(consumerId: string): SnackbarShowOptions | undefined {
    const { message, isVisible } = this.getState(consumerId);
    if (!message || !isVisible) return undefined;
    const endTime = this.messageEndTimes.get(consumerId);
    if (!endTime) return message;
    // The time must be at least 1, because 0 stands for the default time.
    return { ...message, visibilityTime: Math.max(1, endTime - Date.now()) };
  }

  private showNextMessage(consumerId: string) {
    const nextMessage = this.waitingMessages.get(consumerId);
    this.waitingMessages.delete(consumerId);
    // Also removes the rendered mark. Otherwise `show` would put the message back among the
    // waiting ones.
    this.clearMessage(consumerId);
    if (nextMessage) this.show(nextMessage);
  }

  private findConsumer({ target, fallbackToGeneric }: SnackbarShowOptions) {
    const newestUnnamedConsumerId = this.unnamedConsumerIds[0];
    if (!target) return newestUnnamedConsumerId;
    const isTargetMissing = !this.namedConsumerIds.has(target);
    // Without `fallbackToGeneric`, an unmounted target is returned too, and the message is kept
    // under that id.
    return fallbackToGeneric && isTargetMissing ? newestUnnamedConsumerId : target;
  }

  /**
   * Takes over the message whose `target` is this `SnackbarConsumer`. Until now, another `SnackbarConsumer` has shown
   * the message, because of `fallbackToGeneric`.
   */
  private takeTargetedMessage(consumerId: string) {
    for (const otherConsumerId of this.consumerStates.keys()) {
      const message = this.getVisibleMessage(otherConsumerId);
      const isTargetedMessage = message?.target === consumerId && message.fallbackToGeneric;
      // Also skips the entry that `setMessage` adds for this consumer while the loop is running.
      if (otherConsumerId === consumerId || !isTargetedMessage) continue;
      this.clearMessage(otherConsumerId);
      this.setMessage(consumerId, message);
    }
  }

  private takeMessageFrom(previousConsumerId: string, consumerId: string) {
    const message = this.getVisibleMessage(previousConsumerId);
    if (!message) return;
    this.clearMessage(previousConsumerId);
    // Resetting `fallbackToRoot` means that the message ends with its new consumer instead of
    // moving on to the root.
    if (!message.willClearPrevious) this.setMessage(consumerId, { ...message, fallbackToRoot: false });
  }

  private setMessage(consumerId: string, message: SnackbarShowOptions) {
    // Otherwise the timer of the previous message would hide this one too early.
    this.stopTimer(consumerId);
    this.messageEndTimes.delete(consumerId);
    this.setState(consumerId, { message, isVisible: true });
  }

  private clearMessage(consumerId: string) {
    this.stopTimer(consumerId);
    this.messageEndTimes.delete(consumerId);
    this.consumerIdsWithRenderedMessage.delete(consumerId);
    this.setState(consumerId, undefined);
  }

  private setState(consumerId: string, state: ConsumerState | undefined) {
    if (state) this.consumerStates.set(consumerId, state);
    else this.consumerStates.delete(consumerId);
    // Runs after the map has changed, because listeners read the new state through `getState`.
    for (const listener of this.listeners) listener();
  }

  private startTimer(consumerId: string, milliseconds: number, task: () => void) {
    this.stopTimer(consumerId);
    this.consumerTimers.set(consumerId, setTimeout(task, milliseconds));
  }

  private stopTimer(consumerId: string) {
    clearTimeout(this.consumerTimers.get(consumerId));
  }
}
