import { useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { getReferenceData } from '@/modules/directory/service';

import { useODDoctorFetchLimit } from '../../available/flag';
import { useODSpecialties } from '../../available/useODSpecialties';

/** Searches for the available doctors of the selected specialty. */
export function useODResults(initialSpecialtyID?: string) {
  const { ODSpecialtiesSorted: specialties, setODCategoriesData: updateSpecialtyTile } = useODSpecialties();
  const limit = useODDoctorFetchLimit();
  const { data: searchesByRequestID, fetchDoctors } = useDoctorSearch();
  const [selectedID, selectSpecialty] = useState(initialSpecialtyID ?? specialties[0]?.id);
  const specialty = specialties.find(({ id }) => id === selectedID);
  const campaignID = specialty?.odBookingID ?? '';

  const searchDoctors = async () => {
    const filters = { OnDemandCampaignId: campaignID, seed: Date.now(), offset: 0, limit };
    updateSpecialtyTile(campaignID, { refreshing: true });
    const request = fetchDoctors({ filters, requestID: campaignID });
    const hits = await request.finally(() => updateSpecialtyTile(campaignID, { refreshing: false }));
    updateSpecialtyTile(campaignID, { hasFailed: false, hits, lastFetch: new Date().toISOString() });
  };
  const { isBusy, refresh } = useQuery(searchDoctors, [campaignID, limit, fetchDoctors, updateSpecialtyTile], {
    // Without a campaign ID, the directory would return all doctors.
    enabled: !!campaignID,
  });

  // Fetches the filters of the doctor search, such as all hospitals, into the store.
  useQuery(() => getReferenceData(), []);
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  const hits = searchesByRequestID[campaignID]?.data?.results.hits;
  return { specialties, specialty, selectSpecialty, search: refresh, isSearching: isBusy, hits };
}
