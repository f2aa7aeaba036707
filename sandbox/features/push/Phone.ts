import type { LocalNotification } from '../../../src/platform/notifications/localNotifications.types.ts';

export type PhoneEvent = { kind: 'message' | 'openedMessage' | 'token' | 'notification' | 'link'; value: unknown };

const longestWait = 25_000;

/** The system of one phone, as far as an app in a browser can't have it from the browser. */
export class Phone {
  token = '';
  readonly topics = new Set<string>();
  tray: LocalNotification[] = [];
  private events: PhoneEvent[] = [];
  private wake = () => {};
  private shown = 0;

  tell(...events: PhoneEvent[]): void {
    this.events.push(...events);
    this.wake();
  }

  /** Answers as soon as there is something to tell. What an app that has gone can't hear waits for its next question. */
  async nextEvents(gone: AbortSignal): Promise<PhoneEvent[]> {
    if (!this.events.length)
      await new Promise<void>((resolve) => {
        this.wake = resolve;
        gone.addEventListener('abort', () => resolve());
        setTimeout(resolve, longestWait).unref();
      });
    return gone.aborted ? [] : this.events.splice(0);
  }

  show(given: LocalNotification): void {
    this.shown += 1;
    const notification = { id: `notification-${this.shown}`, ...given };
    this.tray.push(notification);
    this.tell({ kind: 'notification', value: { type: 3, detail: { notification } } });
  }

  cancel(id: string): void {
    this.tray = this.tray.filter((notification) => notification.id !== id);
  }

  /** The user presses a notification: the one with this id, or the newest. */
  press(id = this.tray.at(-1)?.id): boolean {
    const notification = this.tray.find((shown) => shown.id === id);
    if (notification) this.tell({ kind: 'notification', value: { type: 1, detail: { notification } } });
    return Boolean(notification);
  }
}
