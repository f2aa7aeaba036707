import { useMemo, useState } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { EMPTY_VALUES } from '@/core/values';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { GetFiles } from '../../cloud/GetFiles';
import { getReceivedFiles } from '../../service';
import type { ListedFiles } from '../../slice';

type Kind = 'session' | 'labresults';

/** In milliseconds. */
const pause = 250;

/** Fetch what is newest into the store. My Files may hold a record's older files, which stay. */
const fetchNewest = {
  session: (record: TokenObject, keepsOlder: boolean) => getReceivedFiles(record, { keepsOlder }),
  labresults: (record: TokenObject) => GetFiles.labresults(null, record),
};

/** The newest of a record's files, at least a page of them; none for a record that the account may not use. */
export const useStoredFiles = <Of extends Kind>(kind: Of, token = ''): ListedFiles[Of][] =>
  useAppSelector(
    ({ Account, Files }) =>
      (token in Account.details.validTokenObjectsByToken && (Files[kind][token]?.all as ListedFiles[Of][])) ||
      EMPTY_VALUES.array,
  );

/** A record's files of one kind, page by page. A refresh also fetches the other kind that is named. */
export function useFolder<Of extends Kind>(kind: Of, tokenObject?: TokenObject, alsoFetched?: Kind) {
  type Files = ListedFiles[Of][];
  const stored = useStoredFiles(kind, tokenObject?.token);
  // Later pages go on from one first page, and lapse with it.
  const [later, setLater] = useState({ after: stored, offset: 0, files: EMPTY_VALUES.array as Files });
  const { offset, files } = later.after === stored ? later : { offset: 0, files: EMPTY_VALUES.array as Files };
  const ready = useHasElapsed(pause);
  const first = useRead(
    async (isAskedFor) => {
      const kinds = alsoFetched ? [kind, alsoFetched] : [kind];
      if (tokenObject) await Promise.all(kinds.map((one) => fetchNewest[one](tokenObject, !isAskedFor)));
    },
    [kind, alsoFetched, tokenObject],
    { enabled: ready },
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: a page is known by its place
  const next = useRead(
    async () => {
      const page = await GetFiles[kind]({ params: { offset: offset + 1 } }, tokenObject, {
        shouldDispatchToStore: false,
      });
      setLater({ after: stored, offset: offset + 1, files: [...files, ...(page as Files)] });
    },
    [kind, tokenObject, offset],
    { enabled: false },
  );
  const refreshing = first.isBusy || next.isBusy;
  const loadMore = () => {
    if (first.isLoaded && stored.length && !refreshing) void next.refresh();
  };

  // A file that was shared meanwhile pushes another into the next page.
  const more = useMemo(() => {
    const seen = new Set(stored.map(({ uploadid }) => uploadid));
    return files.filter(({ uploadid }) => !uploadid || (!seen.has(uploadid) && seen.add(uploadid)));
  }, [stored, files]);

  const { isLoaded, hasFailed, isStale, refresh } = first;
  return { ready, isLoaded, hasFailed, isStale, refreshing, refresh, loadMore, stored, more };
}

export const keyOf = ({ uploadid }: { uploadid?: string }, index: number) => uploadid || String(index);

/** "Liza • Dr. Ana Cruz", or "Files" while a name is missing. */
export function useFolderTitle(patient?: AnyPerson, doctorName?: string): string {
  const name = usePatientName(patient);
  return name && doctorName ? `${name} • ${doctorName}` : 'Files';
}
