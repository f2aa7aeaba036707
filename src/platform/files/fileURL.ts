/** Of a file on this phone: packages give and take either its path or its "file://" address. */
export const toFilePath = (file: string): string => file.replace(/^file:\/\//, '');

export const toFileURL = (file: string): string => `file://${toFilePath(file)}`;
