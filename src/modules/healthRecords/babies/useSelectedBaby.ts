import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { StoredPatient } from '@/modules/queueTokens/types';

import { getAge, getAgeInMonths } from './age';
import { babyIsUnderFiveYearsOld, getGender, toBaby } from './babies';
import { memoizeForToday } from './memoizeForToday';

const getBabyDetails = memoizeForToday((patient?: StoredPatient) => {
  const selectedBaby = patient && babyIsUnderFiveYearsOld(patient) ? toBaby(patient) : undefined;
  return {
    selectedBaby,
    selectedBabyToken: selectedBaby?.token ?? '',
    gender: getGender(selectedBaby?.gender),
    ageString: getAge(selectedBaby?.birthdate),
    ageStringInMonths: getAgeInMonths(selectedBaby?.birthdate),
  };
});

export function useSelectedBaby() {
  const isBabyBookEnabled = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const patient = useAppSelector((state) => state.DoctorPatientsList.patients[state.BabyBook.selectedBabyID ?? '']);

  return useMemo(() => getBabyDetails(isBabyBookEnabled ? patient : undefined), [isBabyBookEnabled, patient]);
}
