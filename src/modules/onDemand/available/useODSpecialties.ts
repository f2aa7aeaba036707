import { NavigationRouteContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';

import { type ODSpecialty, useODSpecialtiesList } from './flag';
import { OnDemandContext } from './OnDemandContextProvider';

/** The doctors who are available now, kept fresh while the caller's screen is in front. */
export function useODDoctorsFetcher() {
  const lists = useContext(OnDemandContext);
  const { setAllowFetch } = lists;
  const routeName = useContext(NavigationRouteContext)?.name ?? '';
  useFocusEffect(
    useCallback(() => {
      setAllowFetch(routeName, true);
      return () => setAllowFetch(routeName, false);
    }, [routeName, setAllowFetch]),
  );
  return lists;
}

/** The same by specialty; those with doctors come first. */
export function useODSpecialties() {
  const lists = useODDoctorsFetcher();
  const all = useODSpecialtiesList();
  const hasDoctors = ({ odBookingID }: ODSpecialty) => lists.ODCategoriesData[odBookingID]?.hits?.length;
  return { ...lists, ODSpecialtiesSorted: [...all.filter(hasDoctors), ...all.filter((one) => !hasDoctors(one))] };
}
