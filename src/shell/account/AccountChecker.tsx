import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { Delayed } from '@/components/widgets/Delayed';
import { useOnForeground } from '@/core/hooks/appState';
import { onForbidden } from '@/core/requests/requests';
import { persistor } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountLogout } from '@/modules/accounts/signOut';

import { clearAccountData, endOrContinueSession, handleForbidden, hasExpired, startAnalyticsSession } from './session';

const sessionCheckIntervalMs = 60_000;

/** Running tasks have this time to finish before a sign-out clears the account's data. */
const clearDelayMs = 500;

/**
 * Renders the app. When a session has ended, closes all screens and shows a spinner until the patient is signed out and
 * the account's data is cleared.
 */
export function AccountChecker({ children }: { children: ReactNode }) {
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const isSessionExpired = useAppSelector((state) => hasExpired(state.Account.tokenExpiry));
  const isDataCleared = useAccountClearing({ isSignedIn: !!accessToken });

  useEffect(() => void startAnalyticsSession(), [accessToken]);

  useAutomaticSignOut({ accessToken, isSessionExpired });

  const hasValidSession = !!accessToken && !isSessionExpired;
  const isReadyForSignIn = !accessToken && isDataCleared;
  if (hasValidSession || isReadyForSignIn) return children;
  return (
    <Delayed>
      <ActivityLoaderScreen />
    </Delayed>
  );
}

/** Signs the patient out when the session has ended. */
function useAutomaticSignOut({
  accessToken,
  isSessionExpired,
}: {
  accessToken: string;
  isSessionExpired: boolean;
}): void {
  // Check the session again when `isSessionExpired` changes. This value only updates when the store changes, so also
  // check every minute.
  useEffect(() => {
    if (!accessToken) return;
    endOrContinueSession();
    const timer = setInterval(endOrContinueSession, sessionCheckIntervalMs);
    return () => clearInterval(timer);
  }, [accessToken, isSessionExpired]);
  useOnForeground(endOrContinueSession);
  useEffect(() => onForbidden(handleForbidden), []);
  // In a browser, the patient can sign out in another tab.
  useEffect(() => persistor.onSignOutElsewhere(() => void AccountLogout()), []);
}

/**
 * Clears the account's data when nobody is signed in: immediately at the start of the app, but with a delay after a
 * sign-out. Returns whether the data is cleared.
 */
function useAccountClearing({ isSignedIn }: { isSignedIn: boolean }): boolean {
  const [isDataCleared, setIsDataCleared] = useState(false);
  // After the next sign-in, there is new data to clear.
  if (isSignedIn && isDataCleared) setIsDataCleared(false);

  /** True until the first run of the effect below. */
  const isAppStartRef = useRef(true);
  // A layout effect runs before the first frame, so that no spinner appears when the app starts without an account.
  useLayoutEffect(() => {
    const isAppStart = isAppStartRef.current;
    isAppStartRef.current = false;
    if (isSignedIn) return;

    const clearData = () => {
      clearAccountData();
      setIsDataCleared(true);
    };
    if (isAppStart) {
      // No running task can use the account's data yet, so don't wait.
      clearData();
      return;
    }
    const timer = setTimeout(clearData, clearDelayMs);
    const cancelClearing = () => clearTimeout(timer);
    return cancelClearing;
  }, [isSignedIn]);

  return isDataCleared;
}
