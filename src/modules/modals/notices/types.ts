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

/** Repeats a step. If that fails it gives the reason, which may be ''. */
export type RetryAction = () => Promise<string | undefined>;

export type IssueReporter = (report: { remarks: string }) => Promise<unknown>;
