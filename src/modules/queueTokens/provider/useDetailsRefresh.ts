import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';

import { currentPushToken } from '@/core/deviceToken';
import { useOnForeground } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRetry } from '@/core/reading/useRetry';
import { isOutage } from '@/core/requests/RequestFailure';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';

import { hasOutdatedPushToken, verifyAndGetTokenDetailsBatched } from '../service';

type FinishedFetch = { patientRecords: TokenObject[]; refreshCount: number; failure: unknown };

/**
 * Fetches the doctor and the patient of each patient record (a patient's data at one doctor) when the account's list of
 * records changes. Fetches stale details again when the app returns to the foreground, because a clinic may have
 * corrected a birthday.
 *
 * `refreshCount` is the number of finished requests for the account's details. After each of these requests, fetches
 * the doctors and patients that are still missing.
 */
export function useDetailsRefresh(refreshCount: number) {
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const hasRecordsWithoutDetails = useAppSelector(hasMissingDetails);
  const [lastFetch, setLastFetch] = useState<FinishedFetch>();
  const hasFetchedList = lastFetch?.patientRecords === patientRecords;
  const hasFetchedSinceRefresh = lastFetch?.refreshCount === refreshCount;
  const isUpToDate = hasFetchedList && (hasFetchedSinceRefresh || !hasRecordsWithoutDetails);
  const shouldFetch = refreshCount > 0 && !isUpToDate;

  // Run one fetch at a time, so that the next fetch skips the details already stored.
  const previousFetchRef = useRef(Promise.resolve());
  const fetchDetails = (isStillNeeded = () => true) => {
    previousFetchRef.current = previousFetchRef.current.then(async () => {
      if (!isStillNeeded()) return;
      const storedRecords = store.getState().DoctorPatientsList.data;
      const failure = await verifyAndGetTokenDetailsBatched(patientRecords, storedRecords);
      setLastFetch({ patientRecords, refreshCount, failure });
    });
    return previousFetchRef.current;
  };
  const fetchDetailsOfNewList = useEffectEvent(fetchDetails);
  useEffect(() => {
    if (!shouldFetch) return;
    let isLatestList = true;
    void fetchDetailsOfNewList(() => isLatestList);
    return () => {
      isLatestList = false;
    };
    // If the list changes during a fetch, `shouldFetch` stays true. So `patientRecords` must start the next fetch.
  }, [shouldFetch, patientRecords]);

  const hasFailed = Boolean(lastFetch?.failure);
  useRetry(hasFailed, fetchDetails, lastFetch?.failure);
  useOnForeground(fetchDetails);
  // If the push token has changed, fetch the details again, because this request also sends the token to the clinic.
  const isPushTokenOutdated = useIsPushTokenOutdated();
  useOnBecomingTrue(isPushTokenOutdated, fetchDetails);
  return { isRefreshing: shouldFetch, areDetailsMissing: hasRecordsWithoutDetails && hasFailed };
}

function useIsPushTokenOutdated(): boolean {
  const pushToken = useSyncExternalStore(currentPushToken.subscribe, currentPushToken.getState);
  return useAppSelector(({ DoctorPatientsList }) => {
    const storedRecords = Object.values(DoctorPatientsList.data);
    return storedRecords.some((storedRecord) => hasOutdatedPushToken(storedRecord, pushToken));
  });
}

/**
 * Returns the patient records whose doctor and patient aren't in the store yet. Leaves out records that the clinic has
 * merged into another record, because the back end returns no details of them.
 */
function getRecordsWithoutDetails({ Account, DoctorPatientsList }: RootState): TokenObject[] {
  const { data: storedRecords, merged: mergedRecords } = DoctorPatientsList;
  return Account.details.validTokenObjects.filter(({ token }) => {
    const isStored = token in storedRecords;
    const isMerged = token in mergedRecords;
    return !isStored && !isMerged;
  });
}

export const hasMissingDetails = (state: RootState) => getRecordsWithoutDetails(state).length > 0;

/**
 * Fetches the missing details of all patient records, or only of the record with the given token. Rejects after an
 * outage, so that the caller can retry.
 */
export async function fetchMissingDetails(token?: string): Promise<void> {
  const allRecords = getRecordsWithoutDetails(store.getState());
  const patientRecords = token ? allRecords.filter((patientRecord) => patientRecord.token === token) : allRecords;
  const failure = await verifyAndGetTokenDetailsBatched(patientRecords);
  if (failure && isOutage(failure)) throw failure;
}
