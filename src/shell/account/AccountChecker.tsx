import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { Delayed } from '@/components/widgets/Delayed';
import { useOnForeground } from '@/core/hooks/appState';
import { onForbidden } from '@/core/requests/requests';
import { persistor } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountLogout } from '@/modules/accounts/signOut';

import { checkSession, clearAccountData, handleForbidden, hasExpired, startAnalyticsSession } from './session';

const sessionCheckIntervalMs = 60_000;

/** After a sign-out, running tasks have this time to end before the account's data is cleared. */
const clearDelayMs = 500;

/**
 * Renders the app for one account. A sign-out closes all screens. The app renders again when the account's data has
 * been cleared from the phone.
 */
export function AccountChecker({ children }: { children: ReactNode }) {
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const isSessionExpired = useAppSelector((state) => hasExpired(state.Account.tokenExpiry));
  const isAccountCleared = useAccountClearing({ isSignedOut: !accessToken });

  useEffect(() => void startAnalyticsSession(), [accessToken]);

  // This effect depends on `isSessionExpired` so that an expired session ends immediately, not only after the next
  // interval.
  useEffect(() => {
    if (!accessToken) return;
    checkSession();
    const timer = setInterval(checkSession, sessionCheckIntervalMs);
    return () => clearInterval(timer);
  }, [accessToken, isSessionExpired]);
  useOnForeground(checkSession);
  useEffect(() => onForbidden(handleForbidden), []);
  // In a browser, the patient can sign out in another tab.
  useEffect(() => persistor.onSignOutElsewhere(() => void AccountLogout()), []);

  const canRenderApp = accessToken ? !isSessionExpired : isAccountCleared;
  if (canRenderApp) return children;
  return (
    <Delayed>
      <ActivityLoaderScreen />
    </Delayed>
  );
}

/**
 * Clears the account's data: at once if the app starts without an account, and after `clearDelayMs` when the patient
 * signs out. Returns whether the data has been cleared since then.
 */
function useAccountClearing({ isSignedOut }: { isSignedOut: boolean }): boolean {
  const [isDataCleared, setIsDataCleared] = useState(false);
  // Reset the state after a sign-in, because the next sign-out has to clear the data again. React allows this during
  // rendering, because the condition is false in the next render.
  if (isDataCleared && !isSignedOut) setIsDataCleared(false);

  const isFirstEffectRef = useRef(true);
  // A layout effect runs before the first frame, so the patient sees no spinner when the app starts without an account.
  useLayoutEffect(() => {
    const hasJustStarted = isFirstEffectRef.current;
    isFirstEffectRef.current = false;
    if (!isSignedOut) return;

    const clearData = () => {
      clearAccountData();
      setIsDataCleared(true);
    };
    if (hasJustStarted) {
      // No tasks are running yet, so there is no need to wait for them.
      clearData();
      return;
    }
    const timer = setTimeout(clearData, clearDelayMs);
    return () => clearTimeout(timer);
  }, [isSignedOut]);

  return isDataCleared;
}
