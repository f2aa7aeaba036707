import type { PushData } from './push.types';

export type LocalNotification = { id?: string; title: string; body: string; data: PushData };

/** The `type` is 1 if the user has pressed the notification, and 3 if it has just been shown. */
export type LocalNotificationEvent = { type: number; detail: { notification?: LocalNotification } };

export type Channel = { id: string; name: string; description: string };
