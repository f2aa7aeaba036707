import axios from 'axios';

import { settings } from '@/core/config';
import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { uuid } from '@/core/uuid';
import { wait } from '@/core/waits';

import type { LocalNotificationEvent } from '../notifications/localNotifications.types';
import type { PushMessage } from '../notifications/push.types';
import { openStorage } from '../storage';

/** What a phone's system can tell the app at any time. In a browser the sandbox plays that system. */
export type PhoneEvents = {
  message: PushMessage;
  openedMessage: PushMessage;
  token: string;
  notification: LocalNotificationEvent;
  link: string;
};
type PhoneEvent = { kind: keyof PhoneEvents; value: unknown };

const pauseAfterFailure = 5000;
const client = axios.create({ baseURL: `${settings.insightURL}phone/${phoneId()}/`, timeout: 5000 });

const listeners = new Set<(event: PhoneEvent) => void>();
let receiving = false;

/** A browser stays the same phone until its storage is cleared. */
function phoneId(): string {
  const storage = openStorage('phone');
  const id = storage.get('id') ?? uuid();
  storage.set('id', id);
  return id;
}

export const callSandboxPhone = async <Answer>(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  path: string,
  data?: unknown,
) => (await client.request<Answer>({ method, url: path, data })).data;

export function onPhoneEvent<Kind extends keyof PhoneEvents>(
  kind: Kind,
  listener: (value: PhoneEvents[Kind]) => void,
): () => void {
  const own = (event: PhoneEvent) => {
    if (event.kind === kind) listener(event.value as PhoneEvents[Kind]);
  };
  listeners.add(own);
  if (!receiving) {
    receiving = true;
    runAfterInteractions(receive);
  }
  return () => {
    listeners.delete(own);
  };
}

async function receive(): Promise<void> {
  while (listeners.size) {
    const events = await nextEvents().catch(() => undefined);
    if (!events) await wait(pauseAfterFailure);
    // Apart from each other, so that a listener that throws stops nothing else.
    for (const event of events ?? []) for (const listener of listeners) queueMicrotask(() => listener(event));
  }
  receiving = false;
}

/** The question stays open until there is something to tell, so that it arrives at once. */
async function nextEvents(): Promise<PhoneEvent[] | undefined> {
  const { data } = await client.get('events', { timeout: 0 });
  return Array.isArray(data) ? data : undefined;
}
