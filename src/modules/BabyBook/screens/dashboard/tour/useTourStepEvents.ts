/*
 * Gives one step of the tour its baby and doctor, and a logger whose events carry the selected
 * baby's token, gender and age.
 */
import { useEffect, useEffectEvent } from 'react';

import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { formatAgeParameter } from '@/modules/healthRecords/analytics/widgetParameters';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

/** Whom a step of the tour shows, and its events; "load" is logged by itself. */
export function useTourStepEvents(step: 'babybook' | 'contact', id: string) {
  const { selectedBaby, selectedBabyToken: token, gender, ageStringInMonths } = useSelectedBaby();
  const { doctor } = useDoctorFromToken(token);
  // For the step "contact", the action "okay" logs `onboarding_contact_okay`.
  const log = (action: 'load' | 'skip' | 'next' | 'okay') =>
    babyBookEventLogger(`onboarding_${step}_${action}`, {
      id,
      token,
      gender,
      age: formatAgeParameter(ageStringInMonths),
    });

  // As an effect event, it reads the values of the latest render without being a dependency, so a
  // changed baby doesn't log "load" again.
  const logLoad = useEffectEvent(() => log('load'));
  useEffect(() => logLoad(), []);

  return { baby: selectedBaby, doctor, log };
}
