import { useCallback, useMemo, useState } from 'react';

import { type Missing, useMultiRead } from '@/core/dataProvider/useMultiRead';
import { getValidAccountTokens } from '@/core/requests/account';
import { wait } from '@/core/waits';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { GetFiles } from '../cloud/GetFiles';
import { isReadWhole } from '../readPages';
import { getAllReceivedFilesBatched, getLabResults } from '../service';

/** In milliseconds. The screen that asks opens first. */
const pause = 600;

/** Fetches what the account has received, when a screen asks. */
export function useFilesRefresh() {
  const [isWhole, setWhole] = useState(false);
  const [source] = useState(() => receivedFiles(setWhole));
  const { list, refreshSilently } = useMultiRead(source);
  useOnReconnect(refreshSilently);
  // A file shows only with its doctor and patient.
  const { isIncomplete: lacksRecords, isStale: areRecordsOld, refreshFunc: refreshRecords } = TokenData.useValue();

  const { refresh } = list;
  const func__Refresh = useCallback(
    (force = false, periodic = false, token = '') => {
      if (force && lacksRecords) refreshRecords();
      source.choose(token);
      refresh({ anew: force, repeats: periodic });
    },
    [source, refresh, lacksRecords, refreshRecords],
  );

  return useMemo(
    () => ({
      ...list,
      hasFailed: list.hasFailed || lacksRecords,
      isStale: list.isStale || areRecordsOld,
      isWhole,
      func__Refresh,
    }),
    [list, lacksRecords, areRecordsOld, isWhole, func__Refresh],
  );
}

/** The files of each patient record, or of the chosen one, and those of the account. */
function receivedFiles(setWhole: (isWhole: boolean) => void) {
  let chosen = '';
  return {
    choose(token: string) {
      chosen = token;
    },
    parts: () => [
      ...getValidAccountTokens().flatMap(({ token }) => (!chosen || token === chosen ? token : [])),
      'labresults',
      'educ',
    ],
    /** Each part tells the crash reports of its own failure; the others go on. */
    async read(parts: string[], anew: boolean): Promise<Missing> {
      await wait(pause);
      const missing: Missing = new Map();
      const lack = (part: string) => missing.set(part, undefined);
      const readsOn = isReadWhole();
      const extent = { keepsOlder: !anew };
      const records = parts.flatMap((part) => getValidRecord(part) ?? []);
      const [lost] = await Promise.all([
        getAllReceivedFilesBatched(records, extent),
        parts.includes('labresults') && getLabResults(extent).catch(() => lack('labresults')),
        parts.includes('educ') && GetFiles.educ().catch(() => lack('educ')),
      ]);
      for (const { token } of lost) lack(token);
      setWhole(readsOn);
      return missing;
    },
  };
}
