import { useEffect } from 'react';

import { endStartup } from '@/core/hooks/runAfterInteractions';
import { navigate } from '@/core/navigation/queue';
import { watchNavigationQueue } from '@/core/navigation/queueWatch';
import { authenticated } from '@/core/navigation/references';
import { requestAppTracking as checkTrackingPermission } from '@/core/permissions';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { store } from '@/core/store/store';
import { getLatestVersion } from '@/core/version/versionCheck';
import { Account } from '@/modules/accounts/slice';

/** The delay before the explanation of app tracking, so that the patient first sees the screen. */
const trackingInfoDelayMs = 600;

/** Runs the tasks for the start of the app, and again when `AccountChecker` mounts the screens after a sign-out. */
export function useStartTasks(isSignedIn: boolean): void {
  useEffect(() => {
    // The navigation queue reads this value, because some screens only open for a signed-in patient.
    authenticated.current = isSignedIn;
  }, [isSignedIn]);

  useEffect(() => {
    // Run the tasks of `runAfterInteractions` that have waited for the first screen.
    endStartup();
    if (!store.getState().Account.firstInstall) store.dispatch(Account.logFirstInstall());
    return whenNetworkIdle(() => getLatestVersion());
  }, []);

  useEffect(watchNavigationQueue, []);
  useEffect(explainAppTracking, []);
}

/**
 * On iOS, explains app tracking before the system asks for permission. Returns a function that cancels the explanation.
 */
function explainAppTracking(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isCancelled = false;
  void checkTrackingPermission().then(({ native: canSystemAsk }) => {
    if (!canSystemAsk || isCancelled) return;
    timer = setTimeout(() => navigate({ name: 'Modal__AppTrackingInfo' }), trackingInfoDelayMs);
  });
  return () => {
    isCancelled = true;
    clearTimeout(timer);
  };
}
