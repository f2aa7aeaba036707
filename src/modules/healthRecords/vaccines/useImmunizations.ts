import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { isSelectedBaby } from '../babies/selection';
import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBook } from '../babyBookSlice';
import { BABY_BOOK_REFERENCE_DATA_INDICES } from '../constants';
import { BabyBookService } from '../service';
import { useThrottledRefresh } from '../useThrottledRefresh';
import { isSameDose } from './doses';
import { getVaccineSummary, noVerdict, VaccineStates } from './summary';

const useDoseLists = () =>
  useAppSelector(
    ({ BabyBook: book }) => ({
      reference: book[BABY_BOOK_REFERENCE_DATA_INDICES.IMMUNIZATIONS],
      immunizationData: book.immunizationData,
      patientImmunizationData: book.patientImmunizationData,
      upcomingImmunizations: book.upcomingImmunizations,
      isLoaded: book.immunizationsLoaded,
    }),
    shallowEqual,
  );

async function fetchDoses(token: string, force: boolean) {
  const needsReference = force || !store.getState().BabyBook.immunizationsReference.length;
  const marksBefore = store.getState().BabyBook.patientImmunizationData;
  const [doctors, , parents] = await Promise.all([
    BabyBookService.getImmunizations(token),
    BabyBookService.getUpcomingImmunizations({ token }),
    BabyBookService.getPatientImmunizations(token),
    needsReference && BabyBookService.getImmunizationsReference(),
  ]);
  if (!isSelectedBaby(token)) return;
  // What the parent has marked meanwhile is newer than this answer.
  const newer = store.getState().BabyBook.patientImmunizationData.filter((mark) => !marksBefore.includes(mark));
  const others = parents.filter((mark) => !newer.some((one) => isSameDose(one, mark)));
  store.dispatch(BabyBook.setImmunizationData(doctors));
  store.dispatch(BabyBook.setPatientImmunizationData([...newer, ...others]));
  store.dispatch(BabyBook.setImmunizationsLoaded());
}

/** The selected baby's doses and the schedule. Until `isLoaded` the lists say nothing about the baby. */
export function useImmunizations(token: string) {
  const reading = useThrottledRefresh(token, (force) => fetchDoses(token, force));
  return { ...useDoseLists(), ...reading };
}

/** No verdict from old lists. */
export function useImmunizationCardSummary(hasFailed: boolean) {
  const { selectedBaby } = useSelectedBaby();
  const lists = useDoseLists();
  const immunizationDueStrings = useMemo(
    () => (selectedBaby && lists.isLoaded && !hasFailed ? getVaccineSummary(lists, selectedBaby) : noVerdict),
    [lists, selectedBaby, hasFailed],
  );
  return { immunizationDueStrings, showInformationIcon: immunizationDueStrings.state !== VaccineStates.None };
}
