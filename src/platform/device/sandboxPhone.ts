import axios from 'axios';

import { settings } from '@/core/config';
import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { uuid } from '@/core/uuid';
import { wait } from '@/core/waits';

import type { LocalNotificationEvent } from '../notifications/localNotifications.types';
import type { PushMessage } from '../notifications/push.types';
import { openStorage } from '../storage';

/**
 * The events that a phone sends to the app. In a browser, they come from the sandbox, a server for development and
 * tests.
 */
export type PhoneEvents = {
  message: PushMessage;
  openedMessage: PushMessage;
  token: string;
  notification: LocalNotificationEvent;
  link: string;
};
type PhoneEvent = { kind: keyof PhoneEvents; value: unknown };

const retryDelayMs = 5000;
const client = axios.create({ baseURL: `${settings.insightURL}phone/${getPhoneId()}/`, timeout: 5000 });

const listeners = new Set<(event: PhoneEvent) => void>();
let isPolling = false;

/** The id stays the same until the user clears the browser's storage. */
function getPhoneId(): string {
  const storage = openStorage('phone');
  const phoneId = storage.get('id') ?? uuid();
  storage.set('id', phoneId);
  return phoneId;
}

/** Sends a request to the sandbox server, which simulates the phone. */
export async function sendRequestToSimulatedPhone<ResponseBody>(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  path: string,
  body?: unknown,
): Promise<ResponseBody> {
  const response = await client.request<ResponseBody>({ method, url: path, data: body });
  return response.data;
}

/** Calls the listener for each event with this name. Returns a function that removes the listener. */
export function onSimulatedPhoneEvent<Name extends keyof PhoneEvents>(
  eventName: Name,
  listener: (value: PhoneEvents[Name]) => void,
): () => void {
  const handleEvent = (event: PhoneEvent) => {
    if (event.kind === eventName) listener(event.value as PhoneEvents[Name]);
  };
  listeners.add(handleEvent);
  if (!isPolling) {
    isPolling = true;
    runAfterInteractions(pollEvents);
  }
  return () => {
    listeners.delete(handleEvent);
  };
}

async function pollEvents(): Promise<void> {
  while (listeners.size) {
    // `waitForEvents` waits for the next event, so this loop needs no delay after a success.
    const events = await waitForEvents().catch(() => undefined);
    if (events) notifyListeners(events);
    else await wait(retryDelayMs);
  }
  isPolling = false;
}

function notifyListeners(events: PhoneEvent[]) {
  for (const event of events) {
    for (const listener of listeners) {
      // Call each listener in its own task, so that an error in one listener doesn't stop the others.
      queueMicrotask(() => listener(event));
    }
  }
}

/** Has no timeout, because the sandbox only responds when there is an event. */
async function waitForEvents(): Promise<PhoneEvent[] | undefined> {
  const { data: events } = await client.get('events', { timeout: 0 });
  return Array.isArray(events) ? events : undefined;
}
