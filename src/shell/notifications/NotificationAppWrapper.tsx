import { createContext, type ReactNode, useEffect, useState } from 'react';

import { refreshFCMToken } from '@/core/deviceToken';
import { store } from '@/core/store/store';
import { getInitialNotification } from '@/platform/notifications/localNotifications';
import { getInitialMessage } from '@/platform/notifications/push';
import type { PushData } from '@/platform/notifications/push.types';

type Opening = { data?: PushData } | null;

/** Gives the notification that opened the app, once. */
export const InitialNotificationContext = createContext<() => Promise<Opening>>(async () => null);

/** Lets the app ask which notification opened it. Nobody waits for the answer to see the first screen. */
export function NotificationAppWrapper({ children }: { children: ReactNode }) {
  const [takeOpening] = useState(() => once(findOpening));
  // As it is now: a start without an account resets it before the first effect.
  const [isNewVersion] = useState(() => store.getState().System.newVersion);
  useEffect(() => NewVersionRefreshToken(isNewVersion), [isNewVersion]);
  return <InitialNotificationContext value={takeOpening}>{children}</InitialNotificationContext>;
}

/** After a large jump of the version the phone gets a new address for messages. */
function NewVersionRefreshToken(isNewVersion: boolean): void {
  if (isNewVersion) void refreshFCMToken();
}

async function findOpening(): Promise<Opening> {
  const questions = [getInitialNotification(), getInitialMessage()];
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
