import { useMemo, useState } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useQuery } from '@/core/reading/useQuery';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { getTokenAppointments } from '@/modules/appointments/lists';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { useConsultationsListByToken } from '@/modules/healthRecords/consultation/useBestLatestConsultation';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';

const RESULT_LIMIT = 10;
const fetchErrorMessage = 'An unexpected error occurred when fetching past consultations.';

export type HistoryRow = { key: string } & (
  | { category: (typeof ConsultationCategoriesOrder)[number]; appointment: AppointmentRecord }
  | { category: 'past'; consultation: PastConsultation }
);

/** Returns the rows of a baby's consultation history: first the appointments, then the past consultations. */
export function useConsultationHistory(token: string) {
  const appointmentsByCategory = useConsultationsListByToken(token);
  const pastConsultationIds = useAppSelector((state) => state.BabyBook.pastConsultationsPQEList[token]);
  const pastConsultationsById = useAppSelector((state) => state.BabyBook.pastConsultationsInfo[token]);
  const patientRecord = usePatientRecord(token);
  const appointmentsQuery = useQuery(
    async () => patientRecord && getTokenAppointments(patientRecord),
    [patientRecord],
    {
      enabled: !!patientRecord,
      refetchOnFocus: true,
    },
  );
  const { firstPageQuery, nextPageQuery, fetchNextPageIfReady } = usePastConsultationPages(token);

  const rows = useMemo((): HistoryRow[] => {
    const appointmentRows = ConsultationCategoriesOrder.flatMap((category) => {
      const appointments = appointmentsByCategory[category] ?? [];
      return appointments.map((appointment, index) => ({ key: category + index, category, appointment }));
    });
    const pastConsultations = (pastConsultationIds ?? []).flatMap((id) => pastConsultationsById?.[id] ?? []);
    const pastRows = pastConsultations.map((consultation) => ({
      key: consultation.pqeid,
      category: 'past' as const,
      consultation,
    }));
    return [...appointmentRows, ...pastRows];
  }, [appointmentsByCategory, pastConsultationIds, pastConsultationsById]);

  const latestConsultationId = pastConsultationIds?.[0] ?? '';
  const isLoadingAppointments = appointmentsQuery.isBusy && !appointmentsQuery.isLoaded;
  const refreshing = firstPageQuery.isBusy || isLoadingAppointments;
  return {
    rows,
    latestPastConsult: pastConsultationsById?.[latestConsultationId],
    isFetching: refreshing || nextPageQuery.isBusy,
    hasFailed: appointmentsQuery.hasFailed || firstPageQuery.hasFailed || nextPageQuery.hasFailed,
    onEndReached: fetchNextPageIfReady,
    refresh() {
      void firstPageQuery.refresh();
      void appointmentsQuery.refresh();
    },
    refreshing,
  };
}

/** Fetches past consultations page by page. `BabyBookService` saves each page in the store. */
function createPageFetcher() {
  let nextOffset = 0;
  let isLastPage = false;
  let lastQueuedRequest = Promise.resolve();

  async function fetchPage({ token, offset, append }: { token: string; offset: number; append: boolean }) {
    const page = await BabyBookService.getPastConsultations({ token, offset, limit: RESULT_LIMIT }, append);
    nextOffset = offset + page.length;
    isLastPage = page.length < RESULT_LIMIT;
  }
  /** Sends a request when the previous one has finished or failed. */
  function addToQueue(sendRequest: () => Promise<void>) {
    // The caller of the previous request handles its error, so the next request ignores the error.
    const endOfPreviousRequest = lastQueuedRequest.catch(() => {});
    lastQueuedRequest = endOfPreviousRequest.then(sendRequest);
    return lastQueuedRequest;
  }

  return {
    fetchFirstPage: (token: string) => addToQueue(() => fetchPage({ token, offset: 0, append: false })),
    // Read `nextOffset` inside the queued function, because the previous request changes it.
    fetchNextPage: (token: string) => addToQueue(() => fetchPage({ token, offset: nextOffset, append: true })),
    hasMorePages: () => !isLastPage,
  };
}

/**
 * Fetches past consultations page by page. The pages are saved in the store, so `firstPageQuery` and `nextPageQuery`
 * have no values. They only say whether a page is loading or has failed.
 */
function usePastConsultationPages(token: string) {
  const [{ fetchFirstPage, fetchNextPage, hasMorePages }] = useState(createPageFetcher);
  // This query only starts when `fetchNextPageIfReady` calls `refresh`, at the end of the list.
  const nextPageQuery = useQuery(() => fetchNextPage(token), [fetchNextPage, token], { enabled: false });
  const { setValue: setNextPageValue } = nextPageQuery;
  const firstPageQuery = useQuery(async () => {
    await fetchFirstPage(token);
    // An old error of `nextPageQuery` would keep `fetchNextPageIfReady` from fetching more pages. Setting a value, even
    // `undefined`, clears the error.
    setNextPageValue(undefined);
  }, [fetchFirstPage, token, setNextPageValue]);
  const hasFailed = firstPageQuery.hasFailed || nextPageQuery.hasFailed;
  useOnBecomingTrue(hasFailed, () => void showError(fetchErrorMessage));

  function fetchNextPageIfReady() {
    const isFetching = firstPageQuery.isBusy || nextPageQuery.isBusy;
    // After an error, scrolling fetches nothing, because the list shows a button to try again.
    const canFetch = firstPageQuery.isLoaded && !isFetching && !hasFailed;
    if (canFetch && hasMorePages()) void nextPageQuery.refresh();
  }
  return { firstPageQuery, nextPageQuery, fetchNextPageIfReady };
}
