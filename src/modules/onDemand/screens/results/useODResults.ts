import { useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';

import { useODDoctorFetchLimit } from '../../available/flag';
import { useODSpecialties } from '../../available/useODSpecialties';
import { useFilterOptionsFetcher } from '../../fetchers';

/** Searches for the available doctors of the selected specialty. */
export function useODResults(initialSpecialtyID?: string) {
  const { ODSpecialtiesSorted: specialties, setODCategoriesData: updateSpecialtyTile } = useODSpecialties();
  const limit = useODDoctorFetchLimit();
  const { data: searchesByRequestID, fetchDoctors } = useDoctorSearch();
  const [selectedID, selectSpecialty] = useState(initialSpecialtyID ?? specialties[0]?.id);
  const specialty = specialties.find(({ id }) => id === selectedID);
  const campaignID = specialty?.odBookingID ?? '';

  const searchDoctors = async () => {
    const randomOrderSeed = Date.now();
    const filters = { OnDemandCampaignId: campaignID, seed: randomOrderSeed, offset: 0, limit };
    updateSpecialtyTile(campaignID, { refreshing: true });
    const request = fetchDoctors({ filters, requestID: campaignID });
    const newHits = await request.finally(() => updateSpecialtyTile(campaignID, { refreshing: false }));
    updateSpecialtyTile(campaignID, { hasFailed: false, hits: newHits, lastFetch: new Date().toISOString() });
  };
  const { isBusy, refresh } = useQuery(searchDoctors, [campaignID, limit, fetchDoctors, updateSpecialtyTile], {
    // Without a campaign ID, the directory would return all doctors.
    enabled: !!campaignID,
  });

  useFilterOptionsFetcher();
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  // `searchDoctors` passes the campaign ID as the `requestID`.
  const hits = searchesByRequestID[campaignID]?.data?.results.hits;
  return { specialties, specialty, selectSpecialty, search: refresh, isSearching: isBusy, hits };
}
