import type { Dayjs } from 'dayjs';

import { bookingUserMaker, computeYrsExperience, specialtiesToString } from '../doctorTexts';
import { processEAS } from '../schedules/earliest';
import type {
  BookingFilters,
  ClinicBlockoffRecord,
  DirectoryDoctor,
  DirectoryDoctorHit,
  DoctorHitSetup,
  DoctorSearchResult,
} from '../types';

type SearchPage = {
  pageHits: DirectoryDoctorHit[];
  previousDoctorIds?: ReadonlySet<string>;
  /** The keys are the `_id`s of the search results. */
  blockOffs?: Record<string, ClinicBlockoffRecord[]>;
  currentTime: Dayjs;
  filters?: BookingFilters;
  /** The usertags of the doctors whom the account isn't allowed to book. */
  usertagsBlockedForAccount?: string[];
};

/**
 * Adds the content of the doctor's card to each search result ("hit") of a page, in the field `_setup`. Leaves out
 * doctors from previous pages.
 */
export function setUpDirectoryData(page: SearchPage) {
  const { pageHits, previousDoctorIds, blockOffs = {}, currentTime, filters, usertagsBlockedForAccount = [] } = page;
  const loadedDoctorIds = new Set(previousDoctorIds);
  const hits: DoctorSearchResult[] = [];

  for (const hit of pageHits) {
    const { _id: hitId, _source: doctor } = hit;
    const { doctorid, usertag } = doctor;
    const uniqueDoctorId = doctorid ?? usertag ?? hitId ?? '';
    if (loadedDoctorIds.has(uniqueDoctorId)) continue;
    loadedDoctorIds.add(uniqueDoctorId);

    const doctorBlockOffs = hitId ? blockOffs[hitId] : undefined;
    const earliestSchedule =
      usertag && hitId ? processEAS(doctor, doctorBlockOffs, currentTime.toISOString(), filters) : undefined;
    const cardData = { ...createCardData(doctor, usertagsBlockedForAccount), eas: earliestSchedule };
    hits.push({ ...hit, _setup: cardData });
  }
  return { hitIDs: loadedDoctorIds, hits };
}

function createCardData(doctor: DirectoryDoctor, usertagsBlockedForAccount: string[]): DoctorHitSetup {
  const { clinics = [], professional, usertag = '' } = doctor;
  const visibleClinics = clinics.filter(({ visible }) => visible);
  const hasVirtual = visibleClinics.some(({ virtual }) => virtual);
  const hasOnsite = visibleClinics.some(({ onsite }) => onsite);
  const offersConsultations = hasVirtual || hasOnsite;
  const isBlockedForAccount = usertagsBlockedForAccount.includes(usertag);
  const shouldAddDr = !doctor.hideSalutation;
  return {
    doctorUser: bookingUserMaker(doctor, shouldAddDr),
    titlesAndSpecialties: specialtiesToString(professional?.mainspecialty, doctor.title),
    yearsOfExperience: computeYrsExperience(professional?.practicingSince),
    hasVirtual,
    hasOnsite,
    preventBooking: Boolean(doctor.PreventBooking) || !offersConsultations || isBlockedForAccount,
  };
}
