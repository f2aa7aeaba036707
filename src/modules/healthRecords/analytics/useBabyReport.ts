import { useEffect } from 'react';

import { useDoctorFromToken } from '../babies/useDoctorFromToken';
import { useSelectedBaby } from '../babies/useSelectedBaby';
import { useBabyBookAnalytics } from './AnalyticsTEMPProvider';

/** Tells the analytics which baby is shown. Call it before the effects that log events. */
export function useBabyReport() {
  const { storeWidgetData } = useBabyBookAnalytics();
  const { selectedBaby, selectedBabyToken: token, ageStringInMonths } = useSelectedBaby();
  const usertag = useDoctorFromToken(token).doctor?.usertag;
  const gender = selectedBaby?.gender;

  useEffect(() => {
    if (token) storeWidgetData('Baby', { token, gender, ageStringInMonths, usertag });
  }, [storeWidgetData, token, gender, ageStringInMonths, usertag]);
}
