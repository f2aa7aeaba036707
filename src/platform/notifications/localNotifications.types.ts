import type { PushData } from './push.types';

export type LocalNotification = { id?: string; title: string; body: string; data: PushData };

/** 1: pressed, 3: shown. */
export type LocalNotificationEvent = { type: number; detail: { notification?: LocalNotification } };

export type Channel = { id: string; name: string; description: string };
