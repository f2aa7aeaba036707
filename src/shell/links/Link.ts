export type Link = {
  address: string;
  /** What its query gives to each key. */
  values: Record<string, string>;
};
