import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { PatientRecord } from '@/modules/queueTokens/types';

import { getAge, getAgeInMonths } from './age';
import { babyIsUnderFiveYearsOld, getGender, toBaby } from './babies';
import { sharedForTheDay } from './sharedForTheDay';

const describe = sharedForTheDay((patient?: PatientRecord) => {
  const selectedBaby = patient && babyIsUnderFiveYearsOld(patient) ? toBaby(patient) : undefined;
  return {
    selectedBaby,
    selectedBabyToken: selectedBaby?.token ?? '',
    gender: getGender(selectedBaby?.gender),
    ageString: getAge(selectedBaby?.birthdate),
    ageStringInMonths: getAgeInMonths(selectedBaby?.birthdate),
  };
});

/** The baby that the baby book and its card show. Its token is empty where there is none. */
export function useSelectedBaby() {
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const patient = useAppSelector((state) => state.DoctorPatientsList.patients[state.BabyBook.selectedBabyID ?? '']);

  return useMemo(() => describe(isOn ? patient : undefined), [isOn, patient]);
}
