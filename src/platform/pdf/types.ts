export type PdfViewProps = {
  /** A URL, or the id of a document in the app's bundle. */
  source: string | number;
  /** On phones, uses a cached copy that is up to 30 days old, so the document also opens offline. */
  canUseCache?: boolean;
  password?: string;
  /** The smallest zoom. At 1, a page is as wide as the view. */
  minScale?: number;
  margins?: { top: number; bottom: number };
  onLoad?: () => void;
  /** The error message contains "password" if the PDF's password is missing or wrong. */
  onError?: (error: unknown) => void;
  onPressLink?: (url: string) => void;
};

export const maxScale = 3;
