import { useCallback, useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { getReferenceData } from '@/modules/directory/service';

import { useODDoctorFetchLimit } from '../../available/flag';
import { useODSpecialties } from '../../available/useODSpecialties';

/** The chosen specialty and its doctors. What it finds counts for the tiles too. */
export function useODResults(firstID?: string) {
  const { ODSpecialtiesSorted: tabs, setODCategoriesData } = useODSpecialties();
  const limit = useODDoctorFetchLimit();
  const { data, fetchDoctors } = useDoctorSearch();
  const [selectedID, select] = useState(firstID ?? tabs[0]?.id);
  const specialty = tabs.find(({ id }) => id === selectedID);
  const campaignID = specialty?.odBookingID;

  const search = useCallback(async () => {
    // Without a campaign the directory would answer with everybody.
    if (!campaignID) return;
    setODCategoriesData(campaignID, { refreshing: true });
    const filters = { OnDemandCampaignId: campaignID, seed: Date.now(), offset: 0, limit };
    const hits = await fetchDoctors({ filters, requestID: campaignID }).catch(() => undefined);
    setODCategoriesData(campaignID, {
      refreshing: false,
      hasFailed: !hits,
      ...(hits && { hits, lastFetch: new Date().toISOString() }),
    });
  }, [campaignID, limit, fetchDoctors, setODCategoriesData]);

  useEffect(() => void getReferenceData().catch(() => {}), []);
  useEffect(() => void search(), [search]);
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  const record = data[campaignID ?? ''];
  const isSearching = Boolean(campaignID) && (record?.isFetching ?? true);
  return { tabs, specialty, select, search, isSearching, hits: record?.data?.results.hits };
}
