import { type ReactNode, useEffect, useEffectEvent } from 'react';

import { useAppActive } from '@/core/hooks/useForeground';
import { useRead } from '@/core/hooks/useRead';
import { useTimer } from '@/core/hooks/useTimer';
import { useTryAgain } from '@/core/hooks/useTryAgain';
import { anything, id, recordOf } from '@/core/requests/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { fetchActiveSessions } from './CallService';
import { useRTCSelector } from './layer/contexts';

const joined = recordOf({ token: id, status: anything });

/** In milliseconds: what happens within this time leads to one look. */
const pause = 200;

const minute = 60_000;

/** Has the running consultations looked through whenever a call may have begun or ended unheard. */
export function CallWatch({ children }: { children: ReactNode }) {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const isHere = useAppActive() && isSignedIn;
  const records = useAppSelector((state) => state.Account.details.validTokenObjects.map(({ token }) => token).join());
  const calls = useAppSelector((state) => state.Call.calls);
  const isIdle = useRTCSelector((state) => state.connectionState === 'DISCONNECTED');
  // By a wrong clock a call seems old until the right time is known.
  const isClockWrong = useAppSelector((state) => Math.abs(state.Time.delta ?? 0) > minute);
  const isCut = useAppSelector((state) => !state.Connection.hasInternet);

  const { catchUp, failure } = useRead(fetchActiveSessions, { isWanted: false });
  const timer = useTimer();
  const look = useEffectEvent(() => timer.start(pause, () => isHere && catchUp()));
  // biome-ignore lint/correctness/useExhaustiveDependencies: after each change of one of them
  useEffect(() => look(), [isHere, records, calls, isIdle, isClockWrong]);
  useSocketEvent('endsession', anything, () => look());
  // From here on the live connection tells of every call; one that began before is on the list.
  useSocketEvent('status', joined, ({ status }) => status && look());
  // Without it nothing tells of a call, though the back end may answer.
  useTryAgain(isHere && isCut && failure === undefined, () => look());
  return children;
}
