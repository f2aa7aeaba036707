import { useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';

import { useODDoctorFetchLimit } from '../../available/flag';
import { useODSpecialties } from '../../available/useODSpecialties';
import { useFilterOptionsFetcher } from '../../fetchers';

/** Searches for the available doctors of the selected specialty. */
export function useODResults(initialSpecialtyID?: string) {
  // The screen that lists the specialties shows the same doctors, so `searchDoctors` updates them there, too.
  const { ODSpecialtiesSorted: specialties, setODCategoriesData: updateSharedDoctors } = useODSpecialties();
  const limit = useODDoctorFetchLimit();
  const { data: searchesByRequestID, fetchDoctors } = useDoctorSearch();
  const [selectedID, selectSpecialty] = useState(initialSpecialtyID ?? specialties[0]?.id);
  const specialty = specialties.find(({ id }) => id === selectedID);
  const campaignID = specialty?.odBookingID ?? '';

  const searchDoctors = async () => {
    const randomOrderSeed = Date.now();
    const filters = { OnDemandCampaignId: campaignID, seed: randomOrderSeed, offset: 0, limit };
    updateSharedDoctors(campaignID, { refreshing: true });
    const request = fetchDoctors({ filters, requestID: campaignID });
    const newHits = await request.finally(() => updateSharedDoctors(campaignID, { refreshing: false }));
    updateSharedDoctors(campaignID, { hasFailed: false, hits: newHits, lastFetch: new Date().toISOString() });
  };
  const { isBusy, refresh } = useQuery(searchDoctors, [campaignID, limit, fetchDoctors, updateSharedDoctors], {
    // Without a campaign ID, the directory would return all doctors.
    enabled: !!campaignID,
  });

  useFilterOptionsFetcher();
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  // `fetchDoctors` also stores its results in `searchesByRequestID`. Here, the `requestID` is the campaign ID.
  const hits = searchesByRequestID[campaignID]?.data?.results.hits;
  return { specialties, specialty, selectSpecialty, search: refresh, isSearching: isBusy, hits };
}
