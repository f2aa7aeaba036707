import type { ComponentType, ReactNode } from 'react';

import type { StyledTextProps } from '@/components/text/StyledText';
import type { ResultRequest } from '@/core/navigation/returnResult';

import type { Agreement } from './agreements';
import type { ScreenNames, TermsType } from './constants';

export type TermsParams = ResultRequest & {
  dataType: TermsType;
  /** The initial values, in the order of the checkboxes. A checkbox without a value is checked. */
  agreements?: readonly { value?: boolean }[];
  /**
   * Shows a button to agree, so that going back declines the terms. Without the button, going back returns the state of
   * the checkboxes.
   */
  showPrimary?: boolean;
  primaryText?: string;
  /** Disables the checkboxes. */
  viewOnly?: boolean;
  /** Returned unchanged together with the result. */
  extraScreenParams?: object;
};

/**
 * The result for the screen that opened the terms. `TermsParams.__sourceRequest` contains the name of the route param
 * in which that screen gets the result. Without it, each field of the result becomes a separate route param.
 */
export type TermsResult = { dataType: TermsType; source: typeof ScreenNames.TermsAndConditions; value: Agreement[] };

export type Paragraph =
  (StyledTextProps & { text: ReactNode }) | { type: 'ordered'; data: string[]; textProps: StyledTextProps };

export type Terms = {
  title?: string;
  lastUpdated?: string;
  data?: { paragraphs: Paragraph[] }[];
  /** A web page that is shown instead of `data`. */
  webview?: { url: string };
  /** The checkboxes below the terms. */
  agreements: { text?: ReactNode; optional?: boolean }[];
  endComponent?: ComponentType;
};
