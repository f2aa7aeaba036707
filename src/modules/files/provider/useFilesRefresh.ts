import { useCallback, useMemo, useState } from 'react';

import { type FailedParts, useMultiQuery } from '@/core/dataProvider/useMultiQuery';
import { getValidAccountTokens } from '@/core/requests/account';
import { wait } from '@/core/waits';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { GetFiles } from '../cloud/GetFiles';
import { isFetchingAllPages } from '../fetchPagedFiles';
import { getAllReceivedFilesBatched, getLabResults } from '../service';

/** Lets the screen open before the app starts to fetch files. */
const fetchDelayMs = 600;

export function useFilesRefresh() {
  const [isComplete, setIsComplete] = useState(false);
  const [filesSource] = useState(() => createFilesSource(setIsComplete));
  const { queryState, refreshSilently } = useMultiQuery(filesSource);
  useOnReconnect(refreshSilently);
  // A file is only shown if the app knows its doctor and patient, so missing patient records count as a failure.
  const {
    isIncomplete: areRecordsMissing,
    isStale: areRecordsStale,
    refreshFunc: refreshPatientRecords,
  } = TokenData.useValue();

  const { refresh } = queryState;
  const func__Refresh = useCallback(
    (force = false, periodic = false, recordToken = '') => {
      if (force && areRecordsMissing) refreshPatientRecords();
      filesSource.limitToRecord(recordToken);
      refresh({ force, shouldPoll: periodic });
    },
    [filesSource, refresh, areRecordsMissing, refreshPatientRecords],
  );

  return useMemo(
    () => ({
      ...queryState,
      hasFailed: queryState.hasFailed || areRecordsMissing,
      isStale: queryState.isStale || areRecordsStale,
      isComplete,
      func__Refresh,
    }),
    [queryState, areRecordsMissing, areRecordsStale, isComplete, func__Refresh],
  );
}

/** Fetches the files in parts. The name of a part is the token of a patient record, "labresults" or "educ". */
function createFilesSource(setIsComplete: (isComplete: boolean) => void) {
  let selectedRecordToken = '';
  return {
    /** From now on, skips the files of all other patient records. An empty token removes this limit. */
    limitToRecord(recordToken: string) {
      selectedRecordToken = recordToken;
    },
    parts() {
      const allTokens = getValidAccountTokens().map(({ token }) => token);
      const tokens = selectedRecordToken ? allTokens.filter((token) => token === selectedRecordToken) : allTokens;
      return [...tokens, 'labresults', 'educ'];
    },
    /** Never rejects. Returns the patient records and file types whose files couldn't be fetched. */
    async read(parts: string[], force: boolean): Promise<FailedParts> {
      await wait(fetchDelayMs);
      const failedParts: FailedParts = new Map();
      // `useMultiQuery` treats an unknown error as an outage, and fetches the part again.
      const unknownError = undefined;
      const addFailedPart = (part: string) => failedParts.set(part, unknownError);
      const willBeComplete = isFetchingAllPages();
      const fetchOptions = { fetchesOnlyNew: !force };
      const patientRecords = parts.flatMap((part) => getPatientRecord(part) ?? []);
      const [failedRecords] = await Promise.all([
        getAllReceivedFilesBatched(patientRecords, fetchOptions),
        parts.includes('labresults') && getLabResults(fetchOptions).catch(() => addFailedPart('labresults')),
        parts.includes('educ') && GetFiles.educ().catch(() => addFailedPart('educ')),
      ]);
      for (const { token } of failedRecords) addFailedPart(token);
      setIsComplete(willBeComplete);
      return failedParts;
    },
  };
}
