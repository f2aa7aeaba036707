import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { useOnForeground } from '@/core/hooks/appState';
import { retryOnce } from '@/core/reading/retry';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { isSelectedBaby } from '../babies/selection';
import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBook } from '../babyBookSlice';
import { BABY_BOOK_REFERENCE_DATA_INDICES } from '../constants';
import { BabyBookService, doseLists } from '../service';
import { useBabyRead } from '../useBabyRead';
import { getVaccineSummary, type VaccineSummary } from './summary';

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

async function fetchDoses(token: string) {
  // On a bad line four answers seldom come all at once: a lost one is asked for once more by itself.
  const [doctors, parents] = await doseLists.read(() =>
    Promise.all([
      retryOnce(() => BabyBookService.getImmunizations(token)),
      retryOnce(() => BabyBookService.getPatientImmunizations(token)),
      retryOnce(() => BabyBookService.getUpcomingImmunizations({ token })),
      retryOnce(BabyBookService.getImmunizationsReference),
    ]),
  );
  if (!isSelectedBaby(token)) return;
  store.dispatch(BabyBook.setImmunizationData(doctors));
  store.dispatch(BabyBook.setPatientImmunizationData(parents));
  store.dispatch(BabyBook.setImmunizationsLoaded());
}

/** The selected baby's doses and the schedule. Until `isLoaded` the lists say nothing about the baby. */
export function useImmunizations(token: string) {
  const navigation = useNavigation();
  const lists = useDoseLists();
  const reading = useBabyRead(() => fetchDoses(token), [token], { enabled: !!token });
  // The doctor may have given some since the app was left.
  useOnForeground(() => {
    if (token && navigation.isFocused()) whenNetworkIdle(reading.refreshSilently);
  });
  return { ...lists, ...reading };
}

/** What a card says of the selected baby's vaccines: the newest lists, or the last ones when those don't come. */
export function useImmunizationCardSummary(hasTried: boolean): VaccineSummary | undefined {
  const { selectedBaby } = useSelectedBaby();
  const lists = useDoseLists();
  return useMemo(
    () => (selectedBaby && lists.isLoaded && hasTried ? getVaccineSummary(lists, selectedBaby) : undefined),
    [lists, selectedBaby, hasTried],
  );
}
