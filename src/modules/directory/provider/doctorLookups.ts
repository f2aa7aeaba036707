import { getCurrentTime } from '@/core/clock';
import { ensureServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { getBlockedDatesByDoctorTag } from '@/modules/appointments/blockedDates';

import { REFERENCE_DATA_INDICES } from '../constants';
import { processEAS } from '../schedules/earliest';
import { findSpecialty } from '../search/referenceFilters';
import { findDoctorWithRetry, getReferenceData } from '../service';
import type { EarliestClinicSchedule, ReferenceItem } from '../types';
import type { DirectoryState } from './state';
import type { LatestState } from './useLatestState';

/** Returns the first day and clinic for which a doctor can be booked. The doctor's details have to be in the store. */
export async function fetchEarliestSchedule(usertag: string): Promise<EarliestClinicSchedule | undefined> {
  const doctor = store.getState().Booking.doctorData[usertag];
  if (!doctor?.doctorid) return undefined;
  // `getCurrentTime` depends on the server's time.
  await ensureServerTime();
  const blockOffs = await getBlockedDatesByDoctorTag(usertag, doctor.doctorid);
  return processEAS(doctor, blockOffs, getCurrentTime().toISOString());
}

/** Returns a doctor's specialties, or `undefined` if the doctor can't be fetched. */
export async function findSpecializations(
  latestState: LatestState<DirectoryState>,
  usertag: string,
): Promise<ReferenceItem[] | undefined> {
  const cachedSpecialties = latestState.get().doctorSpecializations[usertag];
  if (cachedSpecialties?.length) return cachedSpecialties;

  const getStoredReferenceData = () => store.getState().Booking.referenceData;
  const hasSpecialtyList = Boolean(getStoredReferenceData()[REFERENCE_DATA_INDICES.SPECIALIZATION]);
  // If the list of specialties can't be fetched, the result only contains the names of the doctor's specialties.
  if (!hasSpecialtyList) await getReferenceData().catch(() => {});
  const doctorOrFailure = await findDoctorWithRetry(usertag).catch(() => 'failed' as const);
  if (doctorOrFailure === 'failed') return undefined;

  const names = doctorOrFailure?.professional?.specialty ?? [];
  const specialties = names.map((name) => findSpecialty(getStoredReferenceData(), name) ?? { name });
  if (specialties.length) {
    const { doctorSpecializations } = latestState.get();
    latestState.merge({ doctorSpecializations: { ...doctorSpecializations, [usertag]: specialties } });
  }
  return specialties;
}
