import { useEffect } from 'react';

import { setUserProperty } from '@/platform/reports/analytics';
import { setSessionTag } from '@/platform/reports/sessionAnalytics';

import { useBabies } from '../babies/useBabies';

/** Reports to analytics whether the account has babies. */
export function BabyBookUser() {
  const { babies, hasBabies } = useBabies();
  const babyCount = babies.length;

  useEffect(() => {
    void setUserProperty('usertype', hasBabies ? 'beta_bb' : null);
  }, [hasBabies]);

  useEffect(() => {
    void setSessionTag('baby_babyCount', String(babyCount));
    void setSessionTag('baby_hasBabies', hasBabies ? 'yes' : 'no');
  }, [babyCount, hasBabies]);
  return null;
}
