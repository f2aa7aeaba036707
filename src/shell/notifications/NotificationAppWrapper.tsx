import { createContext, type ReactNode, useEffect, useState } from 'react';

import { refreshFCMToken } from '@/core/deviceToken';
import { store } from '@/core/store/store';
import { getOpeningNotification } from '@/platform/localNotifications';
import { getOpeningMessage, onBackgroundMessage } from '@/platform/push';
import type { PushData } from '@/platform/push.types';

import { displayInBackground } from './displayNotification';

// A phone may start the app for a message alone, and then nothing is ever drawn.
onBackgroundMessage(displayInBackground);

type Opening = { data?: PushData } | null;

/** Gives the notification that opened the app, once. */
export const InitialNotificationContext = createContext<() => Opening>(() => null);

/** Holds the app back until it is known whether a notification opened it. */
export function NotificationAppWrapper({ children }: { children: ReactNode }) {
  const [takeOpening, setTakeOpening] = useState<() => Opening>();

  useEffect(() => {
    NewVersionRefreshToken();
    void findOpening().then((opening) => setTakeOpening(() => once(opening)));
  }, []);

  return takeOpening && <InitialNotificationContext value={takeOpening}>{children}</InitialNotificationContext>;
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

function once(value: Opening): () => Opening {
  let left = value;
  return () => {
    const given = left;
    left = null;
    return given;
  };
}
