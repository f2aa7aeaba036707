import { useReducer } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useInterval } from '@/core/hooks/timers';

import { getAvailableConsultation, type OnDemandConsultation, type OnDemandSession } from './sessions';

const oneHourMs = 3_600_000;

/** Renders the component again when the doctor's session expires. The result is then `undefined`. */
export function useAvailableConsultation(session?: OnDemandSession): OnDemandConsultation | undefined {
  const availableConsultation = getAvailableConsultation(session);
  const [, renderAgain] = useReducer((renderCount: number) => renderCount + 1, 0);
  const remainingMs = toInstant(session?.expirydate ?? '').diff(getCurrentTime());
  useInterval(Math.min(remainingMs, oneHourMs), renderAgain, Boolean(availableConsultation));
  return availableConsultation;
}
