import { createContext, type ReactNode, useEffect, useState } from 'react';

import { refreshFCMToken } from '@/core/deviceToken';
import { store } from '@/core/store/store';
import { getOpeningNotification } from '@/platform/localNotifications';
import { getOpeningMessage } from '@/platform/push';
import type { PushData } from '@/platform/push.types';

type Opening = { data?: PushData } | null;

/** Gives the notification that opened the app, once. */
export const InitialNotificationContext = createContext<() => Promise<Opening>>(async () => null);

/** Lets the app ask which notification opened it. Nobody waits for the answer to see the first screen. */
export function NotificationAppWrapper({ children }: { children: ReactNode }) {
  const [takeOpening] = useState(() => once(findOpening));
  useEffect(NewVersionRefreshToken, []);
  return <InitialNotificationContext value={takeOpening}>{children}</InitialNotificationContext>;
}

/** After a large jump of the version the phone gets a new address for messages. */
function NewVersionRefreshToken(): void {
  if (store.getState().System.newVersion) void refreshFCMToken();
}

async function findOpening(): Promise<Opening> {
  const questions = [getOpeningNotification(), getOpeningMessage()];
  const [local, pushed] = await Promise.all(questions.map((question) => question.catch(() => null)));
  return local ?? pushed ?? null;
}

function once(find: () => Promise<Opening>): () => Promise<Opening> {
  let isTaken = false;
  return async () => {
    if (isTaken) return null;
    isTaken = true;
    return find();
  };
}
