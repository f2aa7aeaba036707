import { useReducer } from 'react';

import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useEvery } from '@/core/hooks/timers';

import { campaignNow, type ODCampaign, type ODSession } from './sessions';

const anHour = 3_600_000;

/** The campaign under which a doctor can be consulted right now. It goes when the offer runs out. */
export function useCampaignNow(session?: ODSession): ODCampaign | undefined {
  const campaign = campaignNow(session);
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const left = toInstant(session?.expirydate ?? '').diff(instantNow());
  useEvery(Math.min(left, anHour), drawAgain, Boolean(campaign));
  return campaign;
}
