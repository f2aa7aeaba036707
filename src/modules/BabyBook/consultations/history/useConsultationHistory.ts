import { useMemo, useState } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRead } from '@/core/reading/useRead';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { getTokenAppointments } from '@/modules/appointments/lists';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { useConsultationsListByToken } from '@/modules/healthRecords/consultation/useBestLatestConsultation';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';

const RESULT_LIMIT = 10;
const fetchFailed = 'An unexpected error occurred when fetching past consultations.';

export type HistoryRow = { key: string } & (
  | { kind: (typeof ConsultationCategoriesOrder)[number]; appointment: AppointmentRecord }
  | { kind: 'past'; visit: PastConsultation }
);

/** A baby's live appointments, then the past visits. */
export function useConsultationHistory(token: string) {
  const consultationsByType = useConsultationsListByToken(token);
  const ids = useAppSelector((state) => state.BabyBook.pastConsultationsPQEList[token]);
  const visits = useAppSelector((state) => state.BabyBook.pastConsultationsInfo[token]);
  const record = useValidRecord(token);
  const live = useRead(async () => record && getTokenAppointments(record), [record], {
    enabled: !!record,
    refetchOnFocus: true,
  });
  const { first, next, loadNext } = usePages(token);

  const data = useMemo((): HistoryRow[] => {
    const appointments = ConsultationCategoriesOrder.flatMap((kind) =>
      (consultationsByType[kind] ?? []).map((appointment, index) => ({ key: kind + index, kind, appointment })),
    );
    const past = (ids ?? []).flatMap((id) => visits?.[id] ?? []);
    return [...appointments, ...past.map((visit) => ({ key: visit.pqeid, kind: 'past' as const, visit }))];
  }, [consultationsByType, ids, visits]);

  const refreshing = first.isBusy || (live.isBusy && !live.isLoaded);
  return {
    data,
    latestPastConsult: visits?.[ids?.[0] ?? ''],
    isFetching: refreshing || next.isBusy,
    hasFailed: live.hasFailed || first.hasFailed || next.hasFailed,
    onEndReached: loadNext,
    refresh() {
      void first.refresh();
      void live.refresh();
    },
    refreshing,
  };
}

/** One page at a time: a refresh waits for the page that is on its way. */
function createPaging() {
  const paging = { offset: 0, isAtEnd: false, last: Promise.resolve() };
  async function loadNow(token: string, append: boolean) {
    const offset = append ? paging.offset : 0;
    const page = await BabyBookService.getPastConsultations({ token, offset, limit: RESULT_LIMIT }, append);
    Object.assign(paging, { offset: offset + page.length, isAtEnd: page.length < RESULT_LIMIT });
  }
  function load(token: string, append = false) {
    paging.last = paging.last.catch(() => {}).then(() => loadNow(token, append));
    return paging.last;
  }
  return { load, isAtEnd: () => paging.isAtEnd };
}

function usePages(token: string) {
  const [{ load, isAtEnd }] = useState(createPaging);
  const next = useRead(() => load(token, true), [load, token], { enabled: false });
  const first = useRead(async () => {
    await load(token);
    // A later page that failed has lapsed.
    next.setValue(undefined);
  }, [load, token, next.setValue]);
  useOnBecomingTrue(first.hasFailed || next.hasFailed, () => void showError(fetchFailed));

  function loadNext() {
    const isFree = first.isLoaded && ![first, next].some(({ isBusy, hasFailed }) => isBusy || hasFailed);
    if (isFree && !isAtEnd()) void next.refresh();
  }
  return { first, next, loadNext };
}
