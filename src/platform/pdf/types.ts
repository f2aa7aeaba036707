export type PdfViewProps = {
  /** A URL, or the id of a document in the app's bundle. */
  source: string | number;
  /**
   * On a phone, uses a cached copy that is up to 30 days old, so the document also opens offline. Browsers ignore this
   * option.
   */
  canUseCache?: boolean;
  password?: string;
  /** The smallest zoom. At 1, a page is as wide as the view. */
  minScale?: number;
  /** The space above the first page and below the last page. */
  margins?: { top: number; bottom: number };
  onLoad?: () => void;
  /** If the password is missing or wrong, the error message contains the word "password". */
  onError?: (error: unknown) => void;
  onPressLink?: (url: string) => void;
};

export const maxScale = 3;
