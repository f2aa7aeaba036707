import { NavigationRouteContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';

import { type ODSpecialty, useODSpecialtiesList } from './flag';
import { OnDemandContext } from './OnDemandContextProvider';

/** Returns the context with the doctors who are available now. The app polls them while the screen is focused. */
export function useODDoctorsFetcher() {
  const onDemandContext = useContext(OnDemandContext);
  const { setAllowFetch } = onDemandContext;
  const routeName = useContext(NavigationRouteContext)?.name ?? '';
  useFocusEffect(
    useCallback(() => {
      setAllowFetch(routeName, true);
      return () => setAllowFetch(routeName, false);
    }, [routeName, setAllowFetch]),
  );
  return onDemandContext;
}

/** Like `useODDoctorsFetcher`, but also returns the specialties. Specialties with available doctors come first. */
export function useODSpecialties() {
  const onDemandContext = useODDoctorsFetcher();
  const specialties = useODSpecialtiesList();
  const hasDoctors = ({ odBookingID }: ODSpecialty) => !!onDemandContext.ODCategoriesData[odBookingID]?.hits?.length;
  const availableSpecialties = specialties.filter(hasDoctors);
  const unavailableSpecialties = specialties.filter((specialty) => !hasDoctors(specialty));
  return { ...onDemandContext, ODSpecialtiesSorted: [...availableSpecialties, ...unavailableSpecialties] };
}
