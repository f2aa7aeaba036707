import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { GetFiles } from './cloud/GetFiles';
import { addList } from './cloud/storeFiles';
import { ACCOUNT_KEY, ALL_FILES } from './constants';
import type { FileRecord } from './schemas';
import type { ListedFiles } from './slice';

/** File types whose lists the back end returns in pages, with the newest files first. */
type PagedFileType = 'session' | 'labresults';

let shouldFetchAllPages = false;
/**
 * Until this function is called, `fetchPagedFiles` only fetches the newest page, because most patients never need the
 * older files.
 */
export const startFetchingAllPages = () => {
  shouldFetchAllPages = true;
};
export const isFetchingAllPages = () => shouldFetchAllPages;

/**
 * The app doesn't know how many files a full page contains, so it uses the length of the longest page so far. A shorter
 * page is the last page of its list.
 */
const fullPageLengths = { session: 1, labresults: 1 };

/** The fetched part of a list: all files from the newest to `oldestFile`. */
type ListProgress = {
  oldestFile?: FileRecord;
  /** Whether the back end has no older files. */
  isComplete: boolean;
  /** Which call of `fetchPagedFiles` has made this progress. Newer calls have higher numbers. */
  callNumber: number;
};
const progressByList = new Map<string, ListProgress>();
let callCount = 0;

const isSameFile = (a: FileRecord, b: FileRecord) => a.uploadid === b.uploadid && a.received === b.received;

const includesFile = (files: FileRecord[], searchedFile: FileRecord) =>
  files.some((file) => isSameFile(file, searchedFile));

export function excludeFiles<File extends FileRecord>(files: File[], excludedFiles: FileRecord[]): File[] {
  const excludedIds = new Set(excludedFiles.map(({ uploadid }) => uploadid));
  return files.filter(({ uploadid }) => !excludedIds.has(uploadid));
}

/** Returns no files if the list doesn't contain `lastFile`. */
function getFilesUpTo<File extends FileRecord>(files: File[], lastFile?: FileRecord): File[] {
  if (!lastFile) return [];
  const lastIndex = files.findIndex((file) => isSameFile(file, lastFile));
  return files.slice(0, lastIndex + 1);
}

/**
 * Returns the stored files that are older than the fetched files. Returns undefined if the two lists don't overlap,
 * because there may be further files between them.
 */
function getOlderStoredFiles<File extends FileRecord>(storedFiles: File[], fetchedFiles: File[]): File[] | undefined {
  const lastFetchedIndex = storedFiles.findLastIndex((file) => includesFile(fetchedFiles, file));
  return lastFetchedIndex < 0 ? undefined : storedFiles.slice(lastFetchedIndex + 1);
}

/**
 * Fetches the newest page of a list or, after `startFetchingAllPages`, all pages. If a request fails, the next call
 * only fetches new files and the missing pages.
 */
export async function fetchPagedFiles<FileType extends PagedFileType>(
  fileType: FileType,
  { patientRecord, fetchesOnlyNew = false }: { patientRecord?: TokenObject; fetchesOnlyNew?: boolean },
) {
  type File = ListedFiles[FileType];
  callCount += 1;
  const callNumber = callCount;
  const ownerToken = patientRecord?.token ?? ACCOUNT_KEY;
  const listKey = `${fileType} ${ownerToken}`;
  const getStoredFiles = () => (store.getState().Files[fileType][ownerToken]?.[ALL_FILES] ?? []) as File[];

  const previousProgress = progressByList.get(listKey);
  const wasComplete = previousProgress?.isComplete ?? false;
  // A full refresh fetches all files again, to find changes to stored files.
  const isFullRefresh = wasComplete && !fetchesOnlyNew;
  let reusableFiles = isFullRefresh ? [] : getFilesUpTo(getStoredFiles(), previousProgress?.oldestFile);

  const files: File[] = [];
  let pageIndex = 0;
  while (true) {
    const pageParams = pageIndex ? { params: { offset: pageIndex } } : null;
    const page = (await GetFiles[fileType](pageParams, patientRecord, { shouldDispatchToStore: false })) as File[];
    // If a newer call for the same list has already received a response, this response is outdated.
    const latestCallNumber = progressByList.get(listKey)?.callNumber ?? 0;
    if (callNumber < latestCallNumber) return getStoredFiles();

    // A file that a doctor sends between two requests shifts the pages, so this page can repeat a file.
    const newFiles = page.filter((file) => !includesFile(files, file));
    files.push(...newFiles);
    fullPageLengths[fileType] = Math.max(fullPageLengths[fileType], page.length);
    const isLastPage = !newFiles.length || page.length < fullPageLengths[fileType];

    // If the pages overlap with the stored files, continue after the stored files instead of fetching them again.
    const olderFiles = getOlderStoredFiles(reusableFiles, files);
    if (olderFiles) {
      files.push(...olderFiles);
      reusableFiles = [];
      pageIndex = Math.floor(files.length / fullPageLengths[fileType]);
    } else {
      pageIndex += 1;
    }

    const isComplete = isLastPage || (!!olderFiles && wasComplete);
    progressByList.set(listKey, { oldestFile: files.at(-1), isComplete, callNumber });
    if (isComplete || !shouldFetchAllPages) return files;
    // While the request was in flight, the account may have lost access to the patient record.
    if (patientRecord && !hasSpecificToken(ownerToken)) return Promise.reject();
    // Save these files now, so that screens can show them before the older pages have been fetched.
    const remainingFiles = excludeFiles(getStoredFiles(), files);
    addList({
      type: fileType,
      token: ownerToken,
      data: [...files, ...remainingFiles],
      shouldCacheItems: fileType === 'session',
    });
  }
}
