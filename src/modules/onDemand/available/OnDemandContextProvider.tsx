import { createContext, type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import { usePolling } from '@/core/reading/usePolling';
import { useTryAgain } from '@/core/reading/useTryAgain';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { fetchDoctorsByBatch, getReferenceData } from '@/modules/directory/service';
import type { DirectoryDoctorHit } from '@/modules/directory/types';

import { useODDoctorFetchLimit, useODSpecialtiesList } from './flag';

export type ODCategory = { refreshing?: boolean; hasFailed?: boolean; lastFetch?: string; hits?: DirectoryDoctorHit[] };

type Value = {
  /** Fetches the specialties whose doctors aren't fresh. */
  getODDoctors: () => void;
  /** A screen tells whether it wants the lists kept fresh. */
  setAllowFetch: (routeName: string, isWanted: boolean) => void;
  /** Those of the last batch. */
  doctorsList: DirectoryDoctorHit[];
  /** By campaign. */
  ODCategoriesData: Record<string, ODCategory | undefined>;
  setODCategoriesData: (campaignID: string, change: ODCategory) => void;
};

const { emptyFunction } = EMPTY_VALUES;

export const OnDemandContext = createContext<Value>({
  getODDoctors: emptyFunction,
  setAllowFetch: emptyFunction,
  doctorsList: [],
  ODCategoriesData: {},
  setODCategoriesData: emptyFunction,
});

const freshSeconds = 15;
const refreshPeriod = 45_000;

/** Keeps the lists of doctors who are available now, for as long as a screen in front shows them. */
export function OnDemandContextProvider({ children }: { children: ReactNode }) {
  const specialties = useODSpecialtiesList();
  const limit = useODDoctorFetchLimit();
  const [isAllowed, setAllowFetch] = useAllowList();
  const [doctorsList, setDoctorsList] = useState<Value['doctorsList']>([]);
  const [ODCategoriesData, setCategories] = useState<Value['ODCategoriesData']>({});
  const debounce = useTimer();
  const latest = useRef(ODCategoriesData);
  latest.current = ODCategoriesData;

  const setODCategoriesData = useCallback<Value['setODCategoriesData']>(
    (campaignID, change) => setCategories((all) => ({ ...all, [campaignID]: { ...all[campaignID], ...change } })),
    [],
  );

  const load = useCallback(async () => {
    const isStale = ({ refreshing, lastFetch }: ODCategory = {}) =>
      !refreshing && utc_isOverXSeconds(lastFetch, freshSeconds);
    const stale = specialties.map(({ odBookingID }) => odBookingID).filter((id) => isStale(latest.current[id]));
    if (!isAllowed || !stale.length) return;
    for (const id of stale) setODCategoriesData(id, { refreshing: true });
    const found = await fetchCampaigns(stale, limit).catch(() => undefined);
    const lastFetch = new Date().toISOString();
    for (const [place, id] of stale.entries()) {
      setODCategoriesData(id, {
        refreshing: false,
        hasFailed: !found,
        ...(found && { lastFetch, hits: found[place] }),
      });
    }
    if (found) setDoctorsList(found.flat());
  }, [isAllowed, specialties, limit, setODCategoriesData]);
  const getODDoctors = useCallback(() => debounce.start(1000, load), [debounce, load]);

  useEffect(getODDoctors, [getODDoctors]);
  const hasFailed = Object.values(ODCategoriesData).some((one) => one?.hasFailed);
  usePolling({ hasFailed, catchUp: getODDoctors }, refreshPeriod, isAllowed);
  useTryAgain(isAllowed && hasFailed, load);

  const value = useMemo(
    () => ({ getODDoctors, setAllowFetch, doctorsList, ODCategoriesData, setODCategoriesData }),
    [getODDoctors, setAllowFetch, doctorsList, ODCategoriesData, setODCategoriesData],
  );
  return <OnDemandContext value={value}>{children}</OnDemandContext>;
}

async function fetchCampaigns(campaignIDs: string[], limit: number) {
  await getReferenceData();
  const criteria = campaignIDs.map((OnDemandCampaignId) => ({
    OnDemandCampaignId,
    seed: Date.now(),
    offset: 0,
    limit,
  }));
  return (await fetchDoctorsByBatch(criteria)).map(({ hits }) => hits);
}

/** Whether any screen wants the lists. One that is only passed through counts for nothing. */
function useAllowList(): [boolean, Value['setAllowFetch']] {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const [allowed, setAllowed] = useState<string[]>([]);
  const [timers] = useState(() => new Map<string, ReturnType<typeof setTimeout>>());

  useEffect(() => {
    if (!isSignedIn) return;
    return () => {
      for (const timer of timers.values()) clearTimeout(timer);
      setAllowed([]);
    };
  }, [isSignedIn, timers]);

  const setAllowFetch = useCallback<Value['setAllowFetch']>(
    (routeName, isWanted) => {
      clearTimeout(timers.get(routeName));
      const change = (names: string[]) =>
        isWanted ? [...names, routeName] : names.filter((name) => name !== routeName);
      timers.set(
        routeName,
        setTimeout(() => setAllowed(change), 800),
      );
    },
    [timers],
  );
  return [isSignedIn && allowed.length > 0, setAllowFetch];
}
