import { useMemo, useState } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { EMPTY_VALUES } from '@/core/values';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { GetFiles } from '../../cloud/GetFiles';
import { getReceivedFiles } from '../../service';
import type { ListedFiles } from '../../slice';

/** Files from a doctor, or lab results. */
type FolderFileType = 'session' | 'labresults';

/** The screen waits this long before it fetches files, so that it opens smoothly. */
const fetchDelayMs = 250;

const fetchNewestFiles = {
  session: (tokenObject: TokenObject, fetchesOnlyNew: boolean) => getReceivedFiles(tokenObject, { fetchesOnlyNew }),
  labresults: (tokenObject: TokenObject) => GetFiles.labresults(null, tokenObject),
};

/** Returns no files if the account has no access to the patient record. */
export const useStoredFiles = <FileType extends FolderFileType>(
  fileType: FileType,
  token = '',
): ListedFiles[FileType][] =>
  useAppSelector(({ Account, Files }) => {
    const canUseRecord = token in Account.details.validTokenObjectsByToken;
    const storedFiles = Files[fileType][token]?.all as ListedFiles[FileType][] | undefined;
    return (canUseRecord && storedFiles) || EMPTY_VALUES.array;
  });

type FolderOptions<FileType> = {
  fileType: FileType;
  tokenObject?: TokenObject;
  /** Another file type that is fetched together with the first page. */
  additionalFileType?: FolderFileType;
};

/** Fetches the files of a patient record page by page. */
export function useFolder<FileType extends FolderFileType>(options: FolderOptions<FileType>) {
  type Files = ListedFiles[FileType][];
  const { fileType, tokenObject, additionalFileType } = options;
  const storedFiles = useStoredFiles(fileType, tokenObject?.token);

  // The first page is in the store, and the other pages are in this state. When the stored files change, the pages no
  // longer fit together, so the other pages are discarded.
  const emptyPages = { storedFiles, lastPageIndex: 0, files: EMPTY_VALUES.array as Files };
  const [fetchedPages, setFetchedPages] = useState(emptyPages);
  const arePagesValid = fetchedPages.storedFiles === storedFiles;
  const { lastPageIndex, files: pageFiles } = arePagesValid ? fetchedPages : emptyPages;

  const ready = useHasElapsed(fetchDelayMs);
  const firstPageQuery = useQuery(
    async (isRefresh) => {
      if (!tokenObject) return;
      const fileTypes = additionalFileType ? [fileType, additionalFileType] : [fileType];
      const fetchesOnlyNew = !isRefresh;
      await Promise.all(fileTypes.map((type) => fetchNewestFiles[type](tokenObject, fetchesOnlyNew)));
    },
    [fileType, additionalFileType, tokenObject],
    { enabled: ready },
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page index identifies the page
  const nextPageQuery = useQuery(
    async () => {
      const pageIndex = lastPageIndex + 1;
      const pageParams = { params: { offset: pageIndex } };
      const newFiles = await GetFiles[fileType](pageParams, tokenObject, { shouldDispatchToStore: false });
      setFetchedPages({ storedFiles, lastPageIndex: pageIndex, files: [...pageFiles, ...(newFiles as Files)] });
    },
    [fileType, tokenObject, lastPageIndex],
    { enabled: false },
  );
  const refreshing = firstPageQuery.isBusy || nextPageQuery.isBusy;
  const loadMore = () => {
    if (firstPageQuery.isLoaded && storedFiles.length && !refreshing) void nextPageQuery.refresh();
  };

  // If a doctor sends a new file between two requests, the last file of the previous page is also on the next page. So
  // remove duplicates.
  const moreFiles = useMemo(() => {
    const listedIds = new Set(storedFiles.map(({ uploadid }) => uploadid));
    return pageFiles.filter(({ uploadid }) => {
      if (!uploadid) return true;
      const isDuplicate = listedIds.has(uploadid);
      listedIds.add(uploadid);
      return !isDuplicate;
    });
  }, [storedFiles, pageFiles]);

  const { isLoaded, hasFailed, isStale, refresh } = firstPageQuery;
  return { ready, storedFiles, moreFiles, loadMore, query: { isLoaded, hasFailed, isStale, refreshing, refresh } };
}

export const getFileKey = ({ uploadid }: { uploadid?: string }, index: number) => uploadid || String(index);

export function useFolderTitle(patient?: AnyPerson, doctorName?: string): string {
  const patientName = usePatientName(patient);
  return patientName && doctorName ? `${patientName} • ${doctorName}` : 'Files';
}
