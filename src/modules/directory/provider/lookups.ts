/*
 * Looks up two things about a doctor by usertag: the earliest bookable schedule and the
 * specialties. The schedule needs the doctor's details in the store beforehand, while the
 * specialties are fetched if needed and kept in the held state for later calls.
 */
import { getCurrentTime } from '@/core/clock';
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';

import { REFERENCE_DATA_INDICES } from '../constants';
import { processEAS } from '../schedules/earliest';
import { specialtyNamed } from '../search/referenceFilters';
import { findDoctorWithRetry, getReferenceData } from '../service';
import type { EarliestClinicSchedule, ReferenceItem } from '../types';
import type { DirectoryState } from './state';
import type { HeldState } from './useHeldState';

/** The earliest hours of a doctor whose details the store holds. */
export async function fetchEarliestSchedule(usertag: string): Promise<EarliestClinicSchedule | undefined> {
  const doctor = store.getState().Booking.doctorData[usertag];
  if (!doctor?.doctorid) return undefined;
  // Has to come before `getCurrentTime`, whose result decides which schedule counts as the
  // earliest.
  await ensureServerTime();
  const blockOffs = await getBlockedDatesByDoctorTag(usertag, doctor.doctorid);
  return processEAS(doctor, blockOffs, getCurrentTime().toISOString());
}

/** A doctor's specialties as items to filter by; nothing when the directory gives no answer. */
export async function findSpecializations(held: HeldState<DirectoryState>, usertag: string) {
  const known = held.get().doctorSpecializations[usertag];
  if (known?.length) return known;

  // A function, so that names are looked up in the store as it is after the awaits, not before
  // them.
  const lists = () => store.getState().Booking.referenceData;
  if (!lists()[REFERENCE_DATA_INDICES.SPECIALIZATION]) await getReferenceData().catch(() => {});
  const doctor = await findDoctorWithRetry(usertag).catch(() => 'failed' as const);
  if (doctor === 'failed') return undefined;
  const items: ReferenceItem[] = (doctor?.professional?.specialty ?? []).map(
    (name) => specialtyNamed(lists(), name) ?? { name },
  );
  // Reads the held state again, because other doctors may have been added during the awaits. An
  // empty result isn't kept, so the next call asks again.
  if (items.length) held.merge({ doctorSpecializations: { ...held.get().doctorSpecializations, [usertag]: items } });
  return items;
}
