import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { logEvent } from '@/core/logging/logging';
import { hasPendingOrActiveCall } from '@/core/navigation/callRecord';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

export type AdvertisementParams = {
  /** Without an id, the countdown doesn't start, so the patient can't skip the advertisement. */
  advertisementID?: string;
  /** Called when the patient skips the advertisement. By default, the modal closes. */
  primaryAction?: () => void;
};

const initialSkipCount = 2;
/** How long each number of the countdown is visible. */
const countdownStepMs = 2000;

/** The patient can skip the advertisement when `skipCount` is 0. */
export function useAdvertisement({ advertisementID, primaryAction }: AdvertisementParams) {
  const navigation = useNavigation();
  const [skipCount, setSkipCount] = useState(initialSkipCount);

  const hasCall = useAppSelector(({ Call }) => hasPendingOrActiveCall(Call.calls));
  // If a call interrupts the advertisement, the advertisement closes when the patient returns from the call.
  const [hasHadCall, setHasHadCall] = useState(hasCall);
  if (hasCall && !hasHadCall) setHasHadCall(true);
  useGoBackWhenEmpty(hasHadCall);

  const logView = useEffectEvent(() => {
    if (!advertisementID || hasCall) return;
    logEvent('Advertisement__View')({ id: advertisementID, source: 'AdvertisementModal' });
  });
  useEffect(() => logView(), []);

  useEffect(() => {
    if (!advertisementID) return;
    let remainingCount = initialSkipCount;
    setSkipCount(remainingCount);
    const timer = setInterval(() => {
      remainingCount -= 1;
      setSkipCount(remainingCount);
      if (remainingCount === 0) clearInterval(timer);
    }, countdownStepMs);
    return () => clearInterval(timer);
  }, [advertisementID]);

  const skip = () => {
    const canSkip = skipCount === 0 && navigation.isFocused();
    if (!canSkip) return;
    const skippedAt = new Date().toISOString();
    if (advertisementID) store.dispatch(System.updateSettings(advertisementID, skippedAt));
    if (primaryAction) primaryAction();
    else navigation.goBack();
  };
  return { skipCount, skip };
}
