import { useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { getReferenceData } from '@/modules/directory/service';

import { useODDoctorFetchLimit } from '../../available/flag';
import { useODSpecialties } from '../../available/useODSpecialties';

/** Saves the found doctors in `ODCategoriesData`, so that the tiles of the previous screen show the same doctors. */
export function useODResults(initialSpecialtyID?: string) {
  const { ODSpecialtiesSorted: specialties, setODCategoriesData } = useODSpecialties();
  const limit = useODDoctorFetchLimit();
  const { data: searchesByRequestID, fetchDoctors } = useDoctorSearch();
  const [selectedID, selectSpecialty] = useState(initialSpecialtyID ?? specialties[0]?.id);
  const specialty = specialties.find(({ id }) => id === selectedID);
  const campaignID = specialty?.odBookingID ?? '';

  const searchDoctors = async () => {
    const filters = { OnDemandCampaignId: campaignID, seed: Date.now(), offset: 0, limit };
    setODCategoriesData(campaignID, { refreshing: true });
    const request = fetchDoctors({ filters, requestID: campaignID });
    const hits = await request.finally(() => setODCategoriesData(campaignID, { refreshing: false }));
    setODCategoriesData(campaignID, { hasFailed: false, hits, lastFetch: new Date().toISOString() });
  };
  const { isBusy, refresh } = useQuery(searchDoctors, [campaignID, limit, fetchDoctors, setODCategoriesData], {
    // Without a campaign ID, the directory would return all doctors.
    enabled: !!campaignID,
  });

  // Saves the lists of search filters for the screens of the doctor search.
  useQuery(() => getReferenceData(), []);
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  const hits = searchesByRequestID[campaignID]?.data?.results.hits;
  return { specialties, specialty, selectSpecialty, search: refresh, isSearching: isBusy, hits };
}
