import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import { getReferenceData } from '@/modules/directory/service';
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';

import { ODBookingStatus } from '../../constants';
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

/** The doctor who has declined, or didn't answer: who was only not paid in time can be asked again. */
function unwillingDoctor(bookingID: string): string | undefined {
  const { status, doctorid } = store.getState().OnDemand.bookingsObj[bookingID] ?? {};
  return status === ODBookingStatus.declined || status === ODBookingStatus.unanswered ? doctorid : undefined;
}

type Found = Search & { doctors: PreparedHit[] };

/** The first search that finds anybody. It leaves the filters of the patient's own search alone. */
export function useSuggestedDoctors(bookingID: string, campaignID?: string) {
  const { fetchDoctors } = useDoctorSearch();
  useRead(() => getReferenceData(), []);
  return useRead(async (): Promise<Found | undefined> => {
    // The page notes the specialty in an effect of its own, which runs after this one.
    await Promise.resolve();
    const failures: unknown[] = [];
    const unwilling = unwillingDoctor(bookingID);
    for (const { mode, filters } of searchesFor(bookingID, campaignID)) {
      const hits = await fetchDoctors({ filters: { ...filters, limit: 20 }, requestID: mode }).catch((failure) => {
        failures.push(failure);
        return [];
      });
      const doctors = hits.filter(
        ({ _source: { doctorid, onDemandSession } }) =>
          !(unwilling && doctorid === unwilling) && (mode === 'noOnDemand' || hasValidODSession(onDemandSession)),
      );
      if (doctors.length) return { mode, filters, doctors };
    }
    return failures.length ? Promise.reject(failures[0]) : undefined;
  }, [bookingID, campaignID, fetchDoctors]);
}
