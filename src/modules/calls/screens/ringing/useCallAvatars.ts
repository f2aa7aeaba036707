import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

export type CallAvatar = { name?: string; avatar?: string | number | null; subtitle?: string };

/**
 * Returns the names and pictures of the doctor who calls and of the patient. The token identifies the patient's record
 * at this doctor.
 */
export function useCallAvatars(token?: string): { doctorAvatar: CallAvatar; patientAvatar: CallAvatar } {
  const { doctor, patient } = useDoctorAndPatient(token);
  const areBothUnknown = !doctor && !patient;
  useEffect(() => {
    if (areBothUnknown) logCrash('CALL_SCREEN', 'avatarCreator')();
  }, [areBothUnknown]);
  return {
    doctorAvatar: doctor
      ? { name: doctor.name, avatar: doctor.profile_url, subtitle: doctor.mainspecialty }
      : { name: 'Unknown Doctor', subtitle: 'Doctor data not found' },
    patientAvatar: patient
      ? { name: patient.displayname, subtitle: 'Patient' }
      : { name: 'Unknown Patient', subtitle: 'Patient data not found' },
  };
}
