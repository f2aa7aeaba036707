export type PdfViewProps = {
  /** An address, or a document that comes with the app. */
  source: string | number;
  /** A copy of the last month will do, so that it also opens without a connection. A browser keeps none. */
  mayBeOld?: boolean;
  password?: string;
  /** How far it can be made smaller than its place is wide. */
  minScale?: number;
  /** Room before the first page and after the last. */
  margins?: { top: number; bottom: number };
  onLoad?: () => void;
  /** Its message speaks of the password where one is missing or wrong. */
  onError?: (failure: unknown) => void;
  onPressLink?: (address: string) => void;
};

export const maxScale = 3;
