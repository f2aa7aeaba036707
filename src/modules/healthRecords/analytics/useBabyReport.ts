import { useEffect } from 'react';

import { useDoctorFromToken } from '../babies/useDoctorFromToken';
import { useSelectedBaby } from '../babies/useSelectedBaby';
import { useBabyBookAnalytics } from './AnalyticsTEMPProvider';

/**
 * Adds the selected baby to the parameters of analytics events. Call this hook before any effect that logs an event,
 * because effects run in the order of the code.
 */
export function useStoreBabyForAnalytics() {
  const { storeWidgetData } = useBabyBookAnalytics();
  const { selectedBaby, selectedBabyToken: token, ageStringInMonths } = useSelectedBaby();
  const usertag = useDoctorFromToken(token).doctor?.usertag;
  const gender = selectedBaby?.gender;

  useEffect(() => {
    if (token) storeWidgetData('Baby', { token, gender, ageStringInMonths, usertag });
  }, [storeWidgetData, token, gender, ageStringInMonths, usertag]);
}
