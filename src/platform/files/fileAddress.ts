/** Of a file on this phone: packages give and take either its path or its "file://" address. */
export const pathOf = (file: string): string => file.replace(/^file:\/\//, '');

export const addressOf = (file: string): string => `file://${pathOf(file)}`;
