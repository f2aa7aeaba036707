/*
 * Turns the doctor and patient of a call record into display data, with placeholder texts for a
 * person who isn't found.
 */
import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

export type CallAvatar = { name?: string; avatar?: string | number | null; subtitle?: string };

export function useCallAvatars(recordToken?: string): { doctorAvatar: CallAvatar; patientAvatar: CallAvatar } {
  const { doctor, patient } = useDoctorAndPatient(recordToken);
  const areBothUnknown = !doctor && !patient;
  useEffect(() => {
    // The effect depends on the boolean, so it logs when both people become unknown, not on each
    // render. One missing person isn't logged.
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
