import type { Dayjs } from 'dayjs';

import { bookingUserMaker, computeYrsExperience, specialtiesToString } from '../doctorTexts';
import { processEAS } from '../schedules/earliest';
import type {
  BookingFilters,
  ClinicBlockoffRecord,
  DirectoryDoctor,
  DirectoryDoctorHit,
  DoctorHitSetup,
  PreparedHit,
} from '../types';

type Page = {
  resHits: DirectoryDoctorHit[];
  /** The doctors of earlier pages. */
  currHitIDs?: ReadonlySet<string>;
  blockedOff?: Record<string, ClinicBlockoffRecord[]>;
  todayMomentUTC: Dayjs;
  filters?: BookingFilters;
  /** The usertags of doctors whom the account may not book. */
  blockbooking?: string[];
};

/** Gets a page of hits ready to be shown, each doctor once. */
export function setUpDirectoryData(page: Page) {
  const { resHits, currHitIDs, blockedOff = {}, todayMomentUTC, filters, blockbooking = [] } = page;
  const hitIDs = new Set(currHitIDs);
  const hits: PreparedHit[] = [];

  for (const hit of resHits) {
    const { _id, _source: doctor } = hit;
    const { doctorid, usertag } = doctor;
    const id = doctorid ?? usertag ?? _id ?? '';
    if (hitIDs.has(id)) continue;
    hitIDs.add(id);

    const eas = usertag && _id ? processEAS(doctor, blockedOff[_id], todayMomentUTC.toISOString(), filters) : undefined;
    hits.push({ ...hit, _setup: { ...setupOf(doctor, blockbooking), eas } });
  }
  return { hitIDs, hits };
}

function setupOf(doctor: DirectoryDoctor, blockbooking: string[]): DoctorHitSetup {
  const { clinics = [], professional, usertag = '' } = doctor;
  const hasVirtual = clinics.some(({ visible, virtual }) => visible && virtual);
  const hasOnsite = clinics.some(({ visible, onsite }) => visible && onsite);
  return {
    doctorUser: bookingUserMaker(doctor, !doctor.hideSalutation),
    titlesAndSpecialties: specialtiesToString(professional?.mainspecialty, doctor.title),
    yearsOfExperience: computeYrsExperience(professional?.practicingSince),
    hasVirtual,
    hasOnsite,
    preventBooking: Boolean(doctor.PreventBooking) || !(hasVirtual || hasOnsite) || blockbooking.includes(usertag),
  };
}
