import { createContext, type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import { usePolling } from '@/core/reading/usePolling';
import { useRetry } from '@/core/reading/useRetry';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { fetchDoctorsByBatch, getReferenceData } from '@/modules/directory/service';
import type { DirectoryDoctorHit } from '@/modules/directory/types';

import { useODDoctorFetchLimit, useODSpecialtiesList } from './flag';

/** The doctors of one specialty who are available now. */
export type SpecialtyDoctors = {
  refreshing?: boolean;
  hasFailed?: boolean;
  /** When the doctors were last fetched successfully. */
  lastFetch?: string;
  /** At most `ODDoctorFetchLimit` doctors. If more are available, each request can return different ones. */
  hits?: DirectoryDoctorHit[];
};

type ContextValue = {
  /** Fetches the doctors of all specialties whose data is stale. Debounced. */
  getODDoctors: () => void;
  /** The app polls the available doctors while at least one screen is enabled. */
  setAllowFetch: (routeName: string, isEnabled: boolean) => void;
  doctorsList: DirectoryDoctorHit[];
  /** By campaign ID. In the back end, each specialty is a campaign. */
  ODCategoriesData: Record<string, SpecialtyDoctors | undefined>;
  /**
   * Changes the data of one specialty. This provider and the results screen (`useODResults`) both call this function.
   */
  setODCategoriesData: (campaignID: string, changes: SpecialtyDoctors) => void;
};

const { emptyFunction } = EMPTY_VALUES;

export const OnDemandContext = createContext<ContextValue>({
  getODDoctors: emptyFunction,
  setAllowFetch: emptyFunction,
  doctorsList: [],
  ODCategoriesData: {},
  setODCategoriesData: emptyFunction,
});

const staleAfterSeconds = 15;
const pollingPeriodMs = 45_000;
const fetchDebounceMs = 1000;
const routeChangeDebounceMs = 800;

/** Provides the doctors who are available now. */
export function OnDemandContextProvider({ children }: { children: ReactNode }) {
  const specialties = useODSpecialtiesList();
  const limit = useODDoctorFetchLimit();
  const [isFetchAllowed, setAllowFetch] = useAllowFetch();
  const [doctorsList, setDoctorsList] = useState<ContextValue['doctorsList']>([]);
  const [ODCategoriesData, setDoctorsByCampaign] = useState<ContextValue['ODCategoriesData']>({});
  const debounceTimer = useTimer();
  // With a ref, `fetchStaleSpecialties` isn't recreated each time the data changes.
  const specialtyDoctorsRef = useRef(ODCategoriesData);
  specialtyDoctorsRef.current = ODCategoriesData;

  const setODCategoriesData = useCallback<ContextValue['setODCategoriesData']>((campaignID, changes) => {
    setDoctorsByCampaign((doctors) => ({ ...doctors, [campaignID]: { ...doctors[campaignID], ...changes } }));
  }, []);

  const fetchStaleSpecialties = useCallback(async () => {
    const campaignIDs = specialties.map(({ odBookingID }) => odBookingID);
    const idsToFetch = campaignIDs.filter((id) => needsFetch(specialtyDoctorsRef.current[id]));
    if (!isFetchAllowed || !idsToFetch.length) return;

    for (const id of idsToFetch) setODCategoriesData(id, { refreshing: true });
    const hitLists = await fetchFilterOptionsAndDoctors(idsToFetch, limit).catch(() => undefined);
    if (!hitLists) {
      for (const id of idsToFetch) setODCategoriesData(id, { refreshing: false, hasFailed: true });
      return;
    }
    const lastFetch = new Date().toISOString();
    for (const [index, id] of idsToFetch.entries()) {
      setODCategoriesData(id, { refreshing: false, hasFailed: false, lastFetch, hits: hitLists[index] });
    }
    setDoctorsList(hitLists.flat());
  }, [isFetchAllowed, specialties, limit, setODCategoriesData]);
  const getODDoctors = useCallback(
    () => debounceTimer.start(fetchDebounceMs, fetchStaleSpecialties),
    [debounceTimer, fetchStaleSpecialties],
  );

  // When `isFetchAllowed` becomes true, React recreates `getODDoctors`. So this effect runs and fetches the doctors.
  useEffect(getODDoctors, [getODDoctors]);
  const hasFailed = Object.values(ODCategoriesData).some((specialty) => specialty?.hasFailed);
  usePolling({ hasFailed, refreshSilently: getODDoctors }, pollingPeriodMs, isFetchAllowed);
  useRetry(isFetchAllowed && hasFailed, fetchStaleSpecialties);

  const contextValue = useMemo(
    () => ({ getODDoctors, setAllowFetch, doctorsList, ODCategoriesData, setODCategoriesData }),
    [getODDoctors, setAllowFetch, doctorsList, ODCategoriesData, setODCategoriesData],
  );
  return <OnDemandContext value={contextValue}>{children}</OnDemandContext>;
}

const needsFetch = ({ refreshing, lastFetch }: SpecialtyDoctors = {}) =>
  !refreshing && utc_isOverXSeconds(lastFetch, staleAfterSeconds);

/**
 * Saves the options of the search filters in the store, such as all hospitals. Then returns one list of available
 * doctors for each campaign ID, in the same order.
 */
async function fetchFilterOptionsAndDoctors(campaignIDs: string[], limit: number): Promise<DirectoryDoctorHit[][]> {
  // Don't catch errors, so that the caller retries this request, too.
  await getReferenceData();
  const searches = campaignIDs.map((campaignID) => {
    const randomOrderSeed = Date.now();
    return { OnDemandCampaignId: campaignID, seed: randomOrderSeed, offset: 0, limit };
  });
  const results = await fetchDoctorsByBatch(searches);
  return results.map(({ hits }) => hits);
}

function updateEnabledRoutes(enabledRoutes: string[], routeName: string, isEnabled: boolean): string[] {
  const otherRoutes = enabledRoutes.filter((route) => route !== routeName);
  return isEnabled ? [...otherRoutes, routeName] : otherRoutes;
}

/** Several screens can allow the app to fetch the available doctors, so this hook remembers each screen's route. */
function useAllowFetch(): [isFetchAllowed: boolean, setAllowFetch: ContextValue['setAllowFetch']] {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const [enabledRoutes, setEnabledRoutes] = useState<string[]>([]);
  const [timersByRoute] = useState(() => new Map<string, ReturnType<typeof setTimeout>>());

  useEffect(() => {
    if (!isSignedIn) return;
    return function removeRoutesOnSignOut() {
      for (const timer of timersByRoute.values()) clearTimeout(timer);
      setEnabledRoutes([]);
    };
  }, [isSignedIn, timersByRoute]);

  const setAllowFetch = useCallback<ContextValue['setAllowFetch']>(
    (routeName, isEnabled) => {
      // Wait a moment, so that a screen that the patient leaves immediately causes no request.
      clearTimeout(timersByRoute.get(routeName));
      const timer = setTimeout(() => {
        setEnabledRoutes((routes) => updateEnabledRoutes(routes, routeName, isEnabled));
      }, routeChangeDebounceMs);
      timersByRoute.set(routeName, timer);
    },
    [timersByRoute],
  );
  const isFetchAllowed = isSignedIn && enabledRoutes.length > 0;
  return [isFetchAllowed, setAllowFetch];
}
