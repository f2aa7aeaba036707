/**
 * Holds the save states, and the event names and tags with which the code for local files labels
 * its logs.
 */
export const saveState = {
  DEFAULT: '_',
  SAVING: 'saving',
  SAVED: 'saved',
  CANCELLED: 'cancelled',
  ERROR: 'error',
} as const;

export const eventNames = { CACHE: 'CACHE', VIDEO: 'VIDSV', IMAGE: 'IMGSV', FILE: 'FILESV', CAMERAROLL: 'CAMERAROLL' };

export const LOGCRASH_TAGS = {
  CHECK: 'FileCheck',
  SYSTEM: 'FileSystem',
  TASK: 'FETCH_TASK',
  FETCH: 'FileFetch',
  PICKER: 'FilePicker',
};
