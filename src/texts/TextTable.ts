/** A table of texts by id. */
export type TextTable = Readonly<Record<string, string>>;
