import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiQuery, type MultiQueryValue } from '@/core/dataProvider/useMultiQuery';

import type { GroupedReceivedFiles } from '../received/createGroupedReceivedFiles';
import { useFilesData } from './useFilesData';

export type FilesDataValue = MultiQueryValue & {
  /** Whether the last refresh fetched all files, and not only the newest files. */
  isComplete: boolean;
  data: GroupedReceivedFiles;
  /**
   * Fetches new files. Skips lists that were fetched less than 30 seconds ago.
   *
   * - `force` fetches all lists, and also fetches files again that the store already contains.
   * - `periodic` repeats the refresh every 50 seconds.
   * - `recordToken` selects a patient record (a patient's data at one doctor), and skips the files of all others,
   *   except laboratory results and educational materials.
   */
  func__Refresh(force?: boolean, periodic?: boolean, recordToken?: string): void;
};

const defaultValue: FilesDataValue = {
  ...emptyMultiQuery,
  isComplete: false,
  data: { files: [], labTests: [], prescriptions: [], educ: [] },
};

/**
 * The files that doctors, laboratories and clinics sent to the patient. Until `startFetchingAllPages` is called, a
 * refresh only keeps the newest files.
 */
export const FilesData = createDataProvider('_filesData', defaultValue, useFilesData);
