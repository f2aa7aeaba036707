/*
 * Names the file screens and adds their parameters to the global `RouteParams`. `as const` keeps
 * the names literal, which the computed interface keys need.
 */
import type { TokenObject } from '@/core/tokenObject';

import type { MyFilesParams } from './myFiles/views';

export const ScreenNames = {
  MyFiles: 'Tabbed/Files',
  FileFolder: 'FileFolder',
  LabResultsFolder: 'LabResultsFolder',
} as const;

type FolderParams = { tokenObject?: TokenObject } | undefined;

declare global {
  interface RouteParams {
    [ScreenNames.MyFiles]: MyFilesParams | undefined;
    [ScreenNames.FileFolder]: FolderParams;
    [ScreenNames.LabResultsFolder]: FolderParams;
  }
}
