import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { logEvent } from '@/core/logging/logging';
import { hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

export type AdvertisementParams = {
  /** Without it the countdown never runs. */
  advertisementID?: string;
  /** Runs on skipping, in place of closing the modal. */
  primaryAction?: () => void;
};

const originalSkipCount = 2;
const step = originalSkipCount * 1000;

/** The countdown until an advertisement may be skipped. A call ends it at once. */
export function useAdvertisement({ advertisementID, primaryAction }: AdvertisementParams) {
  const navigation = useNavigation();
  const [skipCount, setSkipCount] = useState(originalSkipCount);
  const hasCall = useAppSelector(({ Call }) => hasPendingOrActiveCall(Call.calls));
  // The call's own screen may lie on top; the advertisement must not come back from under it.
  const [hadCall, setHadCall] = useState(hasCall);
  if (hasCall && !hadCall) setHadCall(true);
  useGoBackWhenEmpty(hadCall);

  const logView = useEffectEvent(() => {
    if (advertisementID && !hasCall)
      logEvent('Advertisement__View')({ id: advertisementID, source: 'AdvertisementModal' });
  });
  useEffect(() => logView(), []);

  useEffect(() => {
    if (!advertisementID) return;
    let left = originalSkipCount;
    setSkipCount(left);
    const timer = setInterval(() => {
      left -= 1;
      setSkipCount(left);
      if (!left) clearInterval(timer);
    }, step);
    return () => clearInterval(timer);
  }, [advertisementID]);

  const skip = () => {
    if (skipCount || !navigation.isFocused()) return;
    if (advertisementID) store.dispatch(System.updateSettings(advertisementID, new Date().toISOString()));
    if (primaryAction) primaryAction();
    else navigation.goBack();
  };
  return { skipCount, skip };
}
