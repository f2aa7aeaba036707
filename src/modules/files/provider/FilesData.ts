import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiRead, type MultiReadValue } from '@/core/dataProvider/useMultiRead';

import type { GroupedReceivedFiles } from '../received/createGroupedReceivedFiles';
import { useFilesData } from './useFilesData';

export type FilesDataValue = MultiReadValue & {
  /** Whether the last fetch read on to each record's oldest files. */
  isWhole: boolean;
  data: GroupedReceivedFiles;
  /**
   * Fetches what is new, and by force everything, also what came in less than 30 seconds ago. It can go on every 50
   * seconds, and be told the one patient record whose files are wanted.
   */
  func__Refresh(force?: boolean, periodic?: boolean, token?: string): void;
};

const withoutProvider: FilesDataValue = {
  ...emptyMultiRead,
  isWhole: false,
  data: { files: [], labTests: [], prescriptions: [], educ: [] },
};

/** What doctors, laboratories and clinics have sent to the account. */
export const FilesData = createDataProvider('_filesData', withoutProvider, useFilesData);
