import type { Callbacks } from '@/core/requests/settle';

import type { RetryType } from './constants';

export type NoInternetParams = {
  heading?: string;
  subheading?: string;
  /** Runs in place of closing the modal. */
  primaryAction?: () => void;
};

export type TechnicalDifficultiesParams = {
  retryType?: keyof typeof RetryType;
  /** 3 without it. */
  retries?: number;
  /** What is reported where there is nothing to repeat. */
  issueDescription?: string;
};

/** Repeats a step. A failure may name its reason. */
export type RetryAction = (callbacks: { success: () => void; catch: (reason?: string) => void }) => void;

export type IssueReporter = (report: { remarks: string }, callbacks: Callbacks) => void;
