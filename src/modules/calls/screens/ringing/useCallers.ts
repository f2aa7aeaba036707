import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';

export type Caller = { name?: string; avatar?: string | number | null; subtitle?: string };

/** Who calls whom. */
export function useCallers(token?: string): { doctorAvatar: Caller; patientAvatar: Caller } {
  const { doctor, patient } = useRecordPeople(token);
  const isUnknown = !doctor && !patient;
  useEffect(() => {
    if (isUnknown) logCrash('CALL_SCREEN', 'avatarCreator')();
  }, [isUnknown]);
  return {
    doctorAvatar: doctor
      ? { name: doctor.name, avatar: doctor.profile_url, subtitle: doctor.mainspecialty }
      : { name: 'Unknown Doctor', subtitle: 'Doctor data not found' },
    patientAvatar: patient
      ? { name: patient.displayname, subtitle: 'Patient' }
      : { name: 'Unknown Patient', subtitle: 'Patient data not found' },
  };
}
