import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { Delayed } from '@/components/widgets/Delayed';
import { useOnForeground } from '@/core/hooks/appState';
import { onForbidden } from '@/core/requests/requests';
import { persistor } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountLogout } from '@/modules/accounts/signOut';

import { checkRefusal, checkSession, clearAccountData, hasExpired, tagSession } from './session';

const minute = 60_000;

/** After a sign-out, what was still at work for the account has this long to end before everything is erased. */
const pause = 500;

/** Shows the app to one account: at a sign-out all of it closes, and opens anew once the account is forgotten. */
export function AccountChecker({ children }: { children: ReactNode }) {
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const isExpired = useAppSelector((state) => hasExpired(state.Account.tokenExpiry));
  const isForgotten = useForgetting(!accessToken);

  // Each account begins a session of its own.
  useEffect(() => void tagSession(), [accessToken]);

  // An expiry must not wait for the next minute.
  useEffect(() => {
    if (!accessToken) return;
    checkSession();
    const timer = setInterval(checkSession, minute);
    return () => clearInterval(timer);
  }, [accessToken, isExpired]);
  useOnForeground(checkSession);
  useEffect(() => onForbidden(checkRefusal), []);
  useEffect(() => persistor.onSignOutElsewhere(() => void AccountLogout()), []);

  const isReady = accessToken ? !isExpired : isForgotten;
  if (isReady) return children;
  return (
    <Delayed>
      <ActivityLoaderScreen />
    </Delayed>
  );
}

/** Forgets the account whenever there is none any more, and at a start without one; true once that is done. */
function useForgetting(isSignedOut: boolean): boolean {
  const [isForgotten, setIsForgotten] = useState(false);
  if (isForgotten && !isSignedOut) setIsForgotten(false);

  const isStart = useRef(true);
  // Before the first picture, so that a start without an account shows no spinner.
  useLayoutEffect(() => {
    const nothingIsAtWork = isStart.current;
    isStart.current = false;
    if (!isSignedOut) return;
    const forget = () => {
      clearAccountData();
      setIsForgotten(true);
    };
    if (nothingIsAtWork) return forget();
    const timer = setTimeout(forget, pause);
    return () => clearTimeout(timer);
  }, [isSignedOut]);

  return isForgotten;
}
