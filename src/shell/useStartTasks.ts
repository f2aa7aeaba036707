import { useEffect } from 'react';

import { endStartup } from '@/core/hooks/runAfterInteractions';
import { navigate } from '@/core/navigation/queue';
import { watchQueue } from '@/core/navigation/queueWatch';
import { authenticated } from '@/core/navigation/references';
import { requestAppTracking } from '@/core/permissions';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { store } from '@/core/store/store';
import { getLatestVersion } from '@/core/version/versionCheck';
import { Account } from '@/modules/accounts/slice';

/** The explainer comes once the first screen stands. */
const trackingDelay = 600;

/** What has to be done each time the screens come up. */
export function useStartTasks(isSignedIn: boolean): void {
  useEffect(() => {
    authenticated.current = isSignedIn;
  }, [isSignedIn]);

  useEffect(() => {
    endStartup();
    if (!store.getState().Account.firstInstall) store.dispatch(Account.logFirstInstall());
    return whenNetworkIdle(() => getLatestVersion());
  }, []);

  useEffect(watchQueue, []);
  useEffect(explainTracking, []);
}

/** An iPhone that still may ask for the consent to be tracked gets an explanation first. */
function explainTracking(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOpen = true;
  void requestAppTracking().then(({ native }) => {
    if (native && isOpen) timer = setTimeout(() => navigate({ name: 'Modal__AppTrackingInfo' }), trackingDelay);
  });
  return () => {
    isOpen = false;
    clearTimeout(timer);
  };
}
