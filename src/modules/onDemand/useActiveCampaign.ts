import { useReducer } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useInterval } from '@/core/hooks/timers';

import { getActiveCampaign, type OnDemandCampaign, type OnDemandSession } from './sessions';

const oneHourMs = 3_600_000;

/**
 * Returns the campaign with the doctor's fee for an online consultation, or `undefined` if the doctor isn't available.
 * A session is the doctor's offer to consult patients immediately. Renders the component again when the session
 * expires, and at least once per hour.
 */
export function useActiveCampaign(session?: OnDemandSession): OnDemandCampaign | undefined {
  const activeCampaign = getActiveCampaign(session);
  const [, renderAgain] = useReducer((renderCount: number) => renderCount + 1, 0);
  const remainingMs = toInstant(session?.expirydate ?? '').diff(getCurrentTime());
  useInterval(Math.min(remainingMs, oneHourMs), renderAgain, Boolean(activeCampaign));
  return activeCampaign;
}
