import { useReducer } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useInterval } from '@/core/hooks/timers';

import { getActiveCampaign, type ODCampaign, type ODSession } from './sessions';

const oneHour = 3_600_000;

/** The campaign for consulting the doctor right now. Re-renders when the doctor's session expires. */
export function useActiveCampaign(session?: ODSession): ODCampaign | undefined {
  const campaign = getActiveCampaign(session);
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const timeLeft = toInstant(session?.expirydate ?? '').diff(getCurrentTime());
  useInterval(Math.min(timeLeft, oneHour), rerender, Boolean(campaign));
  return campaign;
}
