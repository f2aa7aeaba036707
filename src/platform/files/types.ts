/** A file on its way. It is done with the status of the answer, and fails where there is none or it was cancelled. */
export type Transfer = { done: Promise<number>; cancel: () => void };

export type FileInfo = { filename: string; path: string; size: number };

/** The photo album, and the folder among the downloads, into which the app saves. */
export const defaultAlbumName = 'Tessa Line';

/** The person has not let the app save files. */
export class SavePermissionDenied extends Error {}

/** The system could not put that question. */
export class SavePermissionUnavailable extends Error {}
