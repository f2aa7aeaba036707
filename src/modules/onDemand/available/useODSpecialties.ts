import { NavigationRouteContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';

import { type ODSpecialty, useODSpecialtiesList } from './flag';
import { OnDemandContext } from './OnDemandContextProvider';

/** The doctors who are available now, polled while the screen is focused. */
export function useODDoctorsFetcher() {
  const context = useContext(OnDemandContext);
  const { setAllowFetch } = context;
  const routeName = useContext(NavigationRouteContext)?.name ?? '';
  useFocusEffect(
    useCallback(() => {
      setAllowFetch(routeName, true);
      return () => setAllowFetch(routeName, false);
    }, [routeName, setAllowFetch]),
  );
  return context;
}

/** Adds the specialties to `useODDoctorsFetcher`: those with available doctors first. */
export function useODSpecialties() {
  const context = useODDoctorsFetcher();
  const specialties = useODSpecialtiesList();
  const hasDoctors = ({ odBookingID }: ODSpecialty) => context.ODCategoriesData[odBookingID]?.hits?.length;
  const available = specialties.filter(hasDoctors);
  const unavailable = specialties.filter((specialty) => !hasDoctors(specialty));
  return { ...context, ODSpecialtiesSorted: [...available, ...unavailable] };
}
