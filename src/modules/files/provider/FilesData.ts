import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import type { GroupedReceivedFiles } from '../received/createGroupedReceivedFiles';
import { useFilesData } from './useFilesData';

export type FilesDataValue = {
  /** Whether everything was asked for once, so that an empty list means that there is nothing. */
  ready: boolean;
  refreshing: boolean;
  /** Whether a part of the last fetch failed; an empty list then means nothing. */
  hasFailed: boolean;
  /** Whether that fetch read on to each record's oldest files. */
  isWhole: boolean;
  data: GroupedReceivedFiles;
  /**
   * Fetches what is new, and by force everything, also what came in less than 30 seconds ago. It can go on every 50
   * seconds, and be told the one patient record whose files are wanted.
   */
  func__Refresh(force?: boolean, periodic?: boolean, token?: string): void;
  /** Takes what the store holds for all there is, without a fetch, and goes on. */
  func__CreateData(then?: (force: true) => void): void;
  /** Ends the periodic refresh. */
  func__DestroyInterval(): void;
  /** Rests while the screen that uses it is hidden. */
  func__StopAll(): void;
};

const withoutProvider: FilesDataValue = {
  ready: false,
  refreshing: false,
  hasFailed: false,
  isWhole: false,
  data: { files: [], labTests: [], prescriptions: [], educ: [] },
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

/** What doctors, laboratories and clinics have sent to the account. */
export const FilesData = createDataProvider('_filesData', withoutProvider, useFilesData);
