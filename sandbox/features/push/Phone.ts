import type { LocalNotification } from '../../../src/platform/notifications/localNotifications.types.ts';

export type PhoneEvent = { kind: 'message' | 'openedMessage' | 'token' | 'notification' | 'link'; value: unknown };

const longPollingTimeoutMs = 25_000;

const notificationEventTypes = { pressed: 1, shown: 3 };

/**
 * Simulates the operating system of a phone for an app that runs in a browser: push messages, notifications and links.
 */
export class Phone {
  pushToken = '';
  readonly topics = new Set<string>();
  notifications: LocalNotification[] = [];
  private eventQueue: PhoneEvent[] = [];
  private notifyWaitingRequest = () => {};
  private notificationCount = 0;

  sendEvents(...events: PhoneEvent[]): void {
    this.eventQueue.push(...events);
    this.notifyWaitingRequest();
  }

  /**
   * Returns the next events, and waits for them if there are none yet (long polling). After an aborted request, the
   * events stay in the queue for the next request.
   */
  async fetchEvents(abortSignal: AbortSignal): Promise<PhoneEvent[]> {
    if (!this.eventQueue.length)
      await new Promise<void>((resolve) => {
        this.notifyWaitingRequest = resolve;
        abortSignal.addEventListener('abort', () => resolve());
        setTimeout(resolve, longPollingTimeoutMs).unref();
      });
    return abortSignal.aborted ? [] : this.eventQueue.splice(0);
  }

  showNotification(newNotification: LocalNotification): void {
    this.notificationCount += 1;
    const notification = { id: `notification-${this.notificationCount}`, ...newNotification };
    this.notifications.push(notification);
    this.sendNotificationEvent(notificationEventTypes.shown, notification);
  }

  removeNotification(id: string): void {
    this.notifications = this.notifications.filter((notification) => notification.id !== id);
  }

  /** Presses a notification. Without an `id`, presses the newest. Returns false if there is no such notification. */
  pressNotification(id = this.notifications.at(-1)?.id): boolean {
    const pressedNotification = this.notifications.find((notification) => notification.id === id);
    if (!pressedNotification) return false;
    this.sendNotificationEvent(notificationEventTypes.pressed, pressedNotification);
    return true;
  }

  private sendNotificationEvent(type: number, notification: LocalNotification): void {
    this.sendEvents({ kind: 'notification', value: { type, detail: { notification } } });
  }
}
