/**
 * A running download. `statusPromise` resolves to the HTTP status. It rejects if there is no response or the download
 * is cancelled.
 */
export type Transfer = { statusPromise: Promise<number>; cancel: () => void };

export type FileInfo = { filename: string; path: string; size: number };

/** The name of the photo album and of the download folder in which the app saves files. */
export const defaultAlbumName = 'Tessa Line';

export class SavePermissionDenied extends Error {}

export class SavePermissionRequestFailed extends Error {}
