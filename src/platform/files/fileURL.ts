// Some packages use the path of a file, and others its "file://" URL. Both functions accept either.

export const toFilePath = (pathOrURL: string): string => pathOrURL.replace(/^file:\/\//, '');

export const toFileURL = (pathOrURL: string): string => `file://${toFilePath(pathOrURL)}`;
