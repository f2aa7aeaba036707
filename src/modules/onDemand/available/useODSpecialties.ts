/*
 * Connects screens to the shared data of `OnDemandContext`. A focused screen registers its route
 * name there, which allows the provider to fetch and poll, and it withdraws the name on blur or
 * unmount. The sorted list builds on the same hook, so reading it also triggers fetching.
 */
import { NavigationRouteContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';

import { type ODSpecialty, useODSpecialtiesList } from './flag';
import { OnDemandContext } from './OnDemandContextProvider';

/** Returns the available doctors, and refreshes them while the current screen is focused. */
export function useODDoctorsFetcher() {
  const onDemandContext = useContext(OnDemandContext);
  const { setAllowFetch } = onDemandContext;
  const routeName = useContext(NavigationRouteContext)?.name ?? '';
  // The callback must be memoized, because `useFocusEffect` runs again whenever it gets a new
  // function.
  useFocusEffect(
    useCallback(() => {
      setAllowFetch(routeName, true);
      return () => setAllowFetch(routeName, false);
    }, [routeName, setAllowFetch]),
  );
  return onDemandContext;
}

/** Specialties with available doctors come first. */
export function useODSpecialties() {
  const onDemandContext = useODDoctorsFetcher();
  const specialties = useODSpecialtiesList();
  const hasAvailableDoctors = ({ odBookingID: campaignID }: ODSpecialty) => {
    // A specialty that hasn't been fetched yet has no `hits` and counts as unavailable.
    const availableDoctors = onDemandContext.ODCategoriesData[campaignID]?.hits ?? [];
    return availableDoctors.length > 0;
  };
  // `filter` keeps the order, so both groups follow the configured order of the specialties.
  const availableSpecialties = specialties.filter(hasAvailableDoctors);
  const unavailableSpecialties = specialties.filter((specialty) => !hasAvailableDoctors(specialty));
  return { ...onDemandContext, ODSpecialtiesSorted: [...availableSpecialties, ...unavailableSpecialties] };
}
