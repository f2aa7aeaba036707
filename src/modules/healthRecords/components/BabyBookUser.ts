import { useEffect } from 'react';

import { setUserProperty } from '@/platform/reports/analytics';
import { setSessionTag } from '@/platform/reports/sessionAnalytics';

import { useBabies } from '../babies/useBabies';

/** Tells the analytics whether the account has babies. Draws nothing. */
export function BabyBookUser() {
  const { babies, hasBabies } = useBabies();
  const count = babies.length;

  useEffect(() => {
    void setUserProperty('usertype', hasBabies ? 'beta_bb' : null);
  }, [hasBabies]);

  useEffect(() => {
    void setSessionTag('baby_babyCount', String(count));
    void setSessionTag('baby_hasBabies', count ? 'yes' : 'no');
  }, [count]);
  return null;
}
