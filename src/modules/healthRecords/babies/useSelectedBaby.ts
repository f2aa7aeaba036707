import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getAge, getAgeInMonths } from './age';
import { babyIsUnderFiveYearsOld, getGender, toBaby } from './babies';

/** The baby that the baby book and its card show. Its token is empty where there is none. */
export function useSelectedBaby() {
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const patient = useAppSelector((state) => state.DoctorPatientsList.patients[state.BabyBook.selectedBabyID ?? '']);

  return useMemo(() => {
    const selectedBaby = isOn && patient && babyIsUnderFiveYearsOld(patient) ? toBaby(patient) : undefined;
    return {
      selectedBaby,
      selectedBabyToken: selectedBaby?.token ?? '',
      gender: getGender(selectedBaby?.gender),
      ageString: getAge(selectedBaby?.birthdate),
      ageStringInMonths: getAgeInMonths(selectedBaby?.birthdate),
    };
  }, [isOn, patient]);
}
