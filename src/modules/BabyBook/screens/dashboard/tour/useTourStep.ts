import { useEffect, useEffectEvent } from 'react';

import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { formatAgeParameter } from '@/modules/healthRecords/analytics/widgetParameters';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

/** The name of a step and the id of its page, as they appear in analytics events. */
type TourStep = { stepName: 'babybook' | 'contact'; pageId: string };

/**
 * Returns the baby and the doctor that one step of the tour shows, and a function that logs analytics events. The event
 * "load" is logged automatically.
 */
export function useTourStep({ stepName, pageId }: TourStep) {
  const { selectedBaby, selectedBabyToken: token, gender, ageStringInMonths } = useSelectedBaby();
  const { doctor } = useDoctorFromToken(token);
  const logStepEvent = (action: 'load' | 'skip' | 'next' | 'okay') =>
    babyBookEventLogger(`onboarding_${stepName}_${action}`, {
      id: pageId,
      token,
      gender,
      age: formatAgeParameter(ageStringInMonths),
    });

  const logLoad = useEffectEvent(() => logStepEvent('load'));
  useEffect(() => logLoad(), []);

  return { baby: selectedBaby, doctor, logStepEvent };
}
