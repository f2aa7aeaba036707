import type { ComponentType, ReactNode } from 'react';

import type { StyledTextProps } from '@/components/text/StyledText';
import type { ResultRequest } from '@/core/navigation/returnResult';

import type { Agreement } from './agreements';
import type { ScreenNames, TNCDataType } from './constants';

export type TermsParams = ResultRequest & {
  dataType: TNCDataType;
  /** How the boxes start, by their places; a box without a value starts ticked. */
  agreements?: readonly { value?: boolean }[];
  /** Only the button at the bottom agrees; every way back declines. */
  showPrimary?: boolean;
  primaryText?: string;
  viewOnly?: boolean;
  /** Comes back with the answer. */
  extraScreenParams?: object;
};

/** Comes under the name in `__sourceRequest`; without one, straight among the asking screen's parameters. */
export type TermsAnswer = { dataType: TNCDataType; source: typeof ScreenNames.TermsAndConditions; value: Agreement[] };

export type Paragraph =
  (StyledTextProps & { text: ReactNode }) | { type: 'ordered'; data: string[]; textProps: StyledTextProps };

export type Terms = {
  title?: string;
  lastUpdated?: string;
  data?: { paragraphs: Paragraph[] }[];
  /** A page that is shown in place of `data`. */
  webview?: { url: string };
  agreements: { text?: ReactNode; optional?: boolean }[];
  endComponent?: ComponentType;
};
