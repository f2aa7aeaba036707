import { useEffect, useEffectEvent, useState } from 'react';

import { useNewest } from '@/core/hooks/useNewest';
import { store } from '@/core/store/store';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { getReferenceData } from '@/modules/directory/service';
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';

import { hasValidODSession } from '../../sessions';

type Search = { mode: 'originalFilters' | 'generic' | 'noOnDemand'; filters: BookingFilters };

/** From the likest doctor who is free now, over any who is, to a like one for later. */
function searchesFor(bookingID: string, campaignID = ''): Search[] {
  const specializations = store.getState().OnDemand.bookingFilters[bookingID]?.specialty ?? [];
  const now = { OnDemandCampaignId: [campaignID], seed: Date.now() };
  return [
    { mode: 'originalFilters', filters: { ...now, specializations } },
    { mode: 'generic', filters: now },
    { mode: 'noOnDemand', filters: { specializations } },
  ];
}

type Outcome = (Search & { doctors: PreparedHit[] }) | 'none' | 'failed';

/** The first search that finds anybody. It leaves the filters of the patient's own search alone. */
export function useSuggestions(bookingID: string, campaignID?: string) {
  const { fetchDoctors } = useDoctorSearch();
  const [outcome, setOutcome] = useState<Outcome>();
  const [attempt, setAttempt] = useState(1);
  const ask = useNewest();

  const search = useEffectEvent(async () => {
    const isNewest = ask();
    // The page notes the specialty in an effect of its own, which runs after this one.
    await Promise.resolve();
    let whenEmpty: Outcome = 'none';
    for (const { mode, filters } of searchesFor(bookingID, campaignID)) {
      const hits = await fetchDoctors({ filters: { ...filters, limit: 20 }, requestID: mode }).catch(() => {
        whenEmpty = 'failed';
        return [];
      });
      if (!isNewest()) return;
      const doctors = hits.filter(({ _source }) => mode === 'noOnDemand' || hasValidODSession(_source.onDemandSession));
      if (doctors.length) return setOutcome({ mode, filters, doctors });
    }
    setOutcome(whenEmpty);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt searches anew
  useEffect(() => {
    getReferenceData().catch(() => {});
    const patience = setTimeout(() => setOutcome((known) => known ?? 'failed'), 30_000);
    void search();
    return () => clearTimeout(patience);
  }, [attempt]);
  const retry = () => {
    setOutcome(undefined);
    setAttempt(attempt + 1);
  };
  return { outcome, retry };
}
