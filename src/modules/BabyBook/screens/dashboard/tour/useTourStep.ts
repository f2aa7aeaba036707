import { useEffect, useEffectEvent } from 'react';

import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { formatAgeParameter } from '@/modules/healthRecords/analytics/widgetParameters';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

/**
 * Returns the baby and the doctor that one step of the tour shows, and a function that logs analytics events. The event
 * "load" is logged automatically.
 */
export function useTourStep(stepName: 'babybook' | 'contact', eventId: string) {
  const { selectedBaby, selectedBabyToken: token, gender, ageStringInMonths } = useSelectedBaby();
  const { doctor } = useDoctorFromToken(token);
  const logStepEvent = (action: 'load' | 'skip' | 'next' | 'okay') =>
    babyBookEventLogger(`onboarding_${stepName}_${action}`, {
      id: eventId,
      token,
      gender,
      age: formatAgeParameter(ageStringInMonths),
    });

  const logLoad = useEffectEvent(() => logStepEvent('load'));
  useEffect(() => logLoad(), []);

  return { baby: selectedBaby, doctor, logStepEvent };
}
