import { useEffect, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { getReferenceData } from '@/modules/directory/service';

import { useODDoctorFetchLimit } from '../../available/flag';
import { useODSpecialties } from '../../available/useODSpecialties';

/** The selected specialty with its doctors. The search results also update the specialty tiles. */
export function useODResults(initialID?: string) {
  const { ODSpecialtiesSorted: specialties, setODCategoriesData } = useODSpecialties();
  const limit = useODDoctorFetchLimit();
  const { data, fetchDoctors } = useDoctorSearch();
  const [selectedID, selectSpecialty] = useState(initialID ?? specialties[0]?.id);
  const specialty = specialties.find(({ id }) => id === selectedID);
  const campaignID = specialty?.odBookingID ?? '';

  const search = async () => {
    const filters = { OnDemandCampaignId: campaignID, seed: Date.now(), offset: 0, limit };
    setODCategoriesData(campaignID, { refreshing: true });
    const request = fetchDoctors({ filters, requestID: campaignID });
    const hits = await request.finally(() => setODCategoriesData(campaignID, { refreshing: false }));
    setODCategoriesData(campaignID, { hasFailed: false, hits, lastFetch: new Date().toISOString() });
  };
  // Without a campaign ID the search would return all doctors.
  const { isBusy, refresh } = useRead(search, [campaignID, limit, fetchDoctors, setODCategoriesData], {
    enabled: !!campaignID,
  });

  useRead(() => getReferenceData(), []);
  useEffect(() => {
    if (campaignID) logEvent('OnDemand__TabSelect')({ id: campaignID });
  }, [campaignID]);

  const hits = data[campaignID]?.data?.results.hits;
  return { specialties, specialty, selectSpecialty, search: refresh, isSearching: isBusy, hits };
}
