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

/** The available doctors of one specialty, with the state of the request. */
export type ODCategory = { refreshing?: boolean; hasFailed?: boolean; lastFetch?: string; hits?: DirectoryDoctorHit[] };

type ContextValue = {
  /** Fetches the doctors of all specialties whose data is stale. Debounced. */
  getODDoctors: () => void;
  /** Doctors are only fetched while at least one route has enabled it. */
  setAllowFetch: (routeName: string, isEnabled: boolean) => void;
  /** The doctors of all specialties in the last batch response. */
  doctorsList: DirectoryDoctorHit[];
  /** By campaign ID: each specialty has its own campaign. */
  ODCategoriesData: Record<string, ODCategory | undefined>;
  setODCategoriesData: (campaignID: string, changes: ODCategory) => void;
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
const pollingInterval = 45_000;
const fetchDebounce = 1000;
const routeChangeDebounce = 800;

/** Provides the doctors who are available now, and polls them while a focused screen shows them. */
export function OnDemandContextProvider({ children }: { children: ReactNode }) {
  const specialties = useODSpecialtiesList();
  const limit = useODDoctorFetchLimit();
  const [isFetchAllowed, setAllowFetch] = useAllowFetch();
  const [doctorsList, setDoctorsList] = useState<ContextValue['doctorsList']>([]);
  const [ODCategoriesData, setCategories] = useState<ContextValue['ODCategoriesData']>({});
  const debounceTimer = useTimer();
  const latestCategories = useRef(ODCategoriesData);
  latestCategories.current = ODCategoriesData;

  const setODCategoriesData = useCallback<ContextValue['setODCategoriesData']>((campaignID, changes) => {
    setCategories((categories) => ({ ...categories, [campaignID]: { ...categories[campaignID], ...changes } }));
  }, []);

  const fetchStaleCategories = useCallback(async () => {
    const campaignIDs = specialties.map(({ odBookingID }) => odBookingID);
    const staleIDs = campaignIDs.filter((id) => isStale(latestCategories.current[id]));
    if (!isFetchAllowed || !staleIDs.length) return;

    for (const id of staleIDs) setODCategoriesData(id, { refreshing: true });
    const hitsByCategory = await fetchCampaigns(staleIDs, limit).catch(() => undefined);
    const lastFetch = new Date().toISOString();
    for (const [index, id] of staleIDs.entries()) {
      if (hitsByCategory) {
        setODCategoriesData(id, { refreshing: false, hasFailed: false, lastFetch, hits: hitsByCategory[index] });
      } else {
        setODCategoriesData(id, { refreshing: false, hasFailed: true });
      }
    }
    if (hitsByCategory) setDoctorsList(hitsByCategory.flat());
  }, [isFetchAllowed, specialties, limit, setODCategoriesData]);
  const getODDoctors = useCallback(
    () => debounceTimer.start(fetchDebounce, fetchStaleCategories),
    [debounceTimer, fetchStaleCategories],
  );

  useEffect(getODDoctors, [getODDoctors]);
  const hasFailed = Object.values(ODCategoriesData).some((category) => category?.hasFailed);
  usePolling({ hasFailed, refreshSilently: getODDoctors }, pollingInterval, isFetchAllowed);
  useRetry(isFetchAllowed && hasFailed, fetchStaleCategories);

  const contextValue = useMemo(
    () => ({ getODDoctors, setAllowFetch, doctorsList, ODCategoriesData, setODCategoriesData }),
    [getODDoctors, setAllowFetch, doctorsList, ODCategoriesData, setODCategoriesData],
  );
  return <OnDemandContext value={contextValue}>{children}</OnDemandContext>;
}

const isStale = ({ refreshing, lastFetch }: ODCategory = {}) =>
  !refreshing && utc_isOverXSeconds(lastFetch, staleAfterSeconds);

/** The doctors of each campaign, in the order of the IDs. */
async function fetchCampaigns(campaignIDs: string[], limit: number): Promise<DirectoryDoctorHit[][]> {
  await getReferenceData();
  const searches = campaignIDs.map((OnDemandCampaignId) => ({
    OnDemandCampaignId,
    seed: Date.now(),
    offset: 0,
    limit,
  }));
  const results = await fetchDoctorsByBatch(searches);
  return results.map(({ hits }) => hits);
}

/**
 * Whether any route has enabled fetching. Debounced, so that a screen the patient only passes through has no effect.
 */
function useAllowFetch(): [boolean, ContextValue['setAllowFetch']] {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const [enabledRoutes, setEnabledRoutes] = useState<string[]>([]);
  const [timers] = useState(() => new Map<string, ReturnType<typeof setTimeout>>());

  useEffect(() => {
    if (!isSignedIn) return;
    return () => {
      for (const timer of timers.values()) clearTimeout(timer);
      setEnabledRoutes([]);
    };
  }, [isSignedIn, timers]);

  const setAllowFetch = useCallback<ContextValue['setAllowFetch']>(
    (routeName, isEnabled) => {
      const updateRoutes = () =>
        setEnabledRoutes((routes) =>
          isEnabled ? [...routes, routeName] : routes.filter((route) => route !== routeName),
        );
      clearTimeout(timers.get(routeName));
      timers.set(routeName, setTimeout(updateRoutes, routeChangeDebounce));
    },
    [timers],
  );
  return [isSignedIn && enabledRoutes.length > 0, setAllowFetch];
}
