/*
 * Looks up the two people of a call by its token and reduces them to what the call screens
 * display.
 */
import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

export type Caller = { name?: string; avatar?: string | number | null; subtitle?: string };

/** Who calls whom. */
export function useCallers(token?: string): { doctorAvatar: Caller; patientAvatar: Caller } {
  const { doctor, patient } = useDoctorAndPatient(token);
  const isUnknown = !doctor && !patient;
  useEffect(() => {
    if (isUnknown) logCrash('CALL_SCREEN', 'avatarCreator')();
  }, [isUnknown]);
  // Each person falls back separately, so a known doctor is still shown next to "Unknown Patient".
  // Only the doctor can have an `avatar`, and the fallback leaves it out.
  return {
    doctorAvatar: doctor
      ? { name: doctor.name, avatar: doctor.profile_url, subtitle: doctor.mainspecialty }
      : { name: 'Unknown Doctor', subtitle: 'Doctor data not found' },
    patientAvatar: patient
      ? { name: patient.displayname, subtitle: 'Patient' }
      : { name: 'Unknown Patient', subtitle: 'Patient data not found' },
  };
}
