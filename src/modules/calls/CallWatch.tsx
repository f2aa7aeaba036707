import { type ReactNode, useEffect, useEffectEvent } from 'react';

import { useRead } from '@/core/hooks/useRead';
import { useTimer } from '@/core/hooks/useTimer';
import { anything, id, recordOf } from '@/core/requests/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { processCall } from './CallService';
import { useRTCSelector } from './layer/contexts';
import { fetchActiveSessions } from './service';

const joined = recordOf({ token: id, status: anything });

/** In milliseconds: what happens within this time leads to one look. */
const pause = 200;

async function ringWhatRuns(): Promise<void> {
  for (const session of await fetchActiveSessions()) void processCall('SESSIONS', session, session.token);
}

/**
 * Knows which online consultations run, and lets those ring whose call wasn't heard: the doctor may have rung while the
 * app was closed, cut off or in another call, or before the patient record was known.
 */
export function CallWatch({ children }: { children: ReactNode }) {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const records = useAppSelector((state) => state.Account.details.validTokenObjects.map(({ token }) => token).join());
  const calls = useAppSelector((state) => state.Call.calls);
  const isIdle = useRTCSelector((state) => state.connectionState === 'DISCONNECTED');

  const { catchUp } = useRead(ringWhatRuns, { key: records, isWanted: isSignedIn, follows: true });
  const timer = useTimer();
  const look = useEffectEvent(() => timer.start(pause, () => isSignedIn && catchUp()));
  // biome-ignore lint/correctness/useExhaustiveDependencies: after each change of a call
  useEffect(() => look(), [calls, isIdle]);
  useSocketEvent('endsession', anything, () => look());
  // From here on the live connection tells of every call; one that began before is on the list.
  useSocketEvent('status', joined, ({ status }) => status && look());
  return children;
}
