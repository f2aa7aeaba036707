import { useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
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
  const campaignID = specialty?.odBookingID ?? '';

  const search = async () => {
    const filters = { OnDemandCampaignId: campaignID, seed: Date.now(), offset: 0, limit };
    setODCategoriesData(campaignID, { refreshing: true });
    const searching = fetchDoctors({ filters, requestID: campaignID });
    const hits = await searching.finally(() => setODCategoriesData(campaignID, { refreshing: false }));
    setODCategoriesData(campaignID, { hasFailed: false, hits, lastFetch: new Date().toISOString() });
  };
  // Without a campaign the directory would answer with everybody.
  const { isBusy, refresh } = useRead(search, [campaignID, limit, fetchDoctors, setODCategoriesData], {
    isWanted: !!campaignID,
  });

  useRead(() => getReferenceData(), []);
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  const hits = data[campaignID]?.data?.results.hits;
  return { tabs, specialty, select, search: refresh, isSearching: isBusy, hits };
}
