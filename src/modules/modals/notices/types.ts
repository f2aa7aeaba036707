import type { RetryType } from './constants';

export type NoInternetParams = {
  heading?: string;
  subheading?: string;
  /** Called when the patient presses the button. By default, the modal closes. */
  primaryAction?: () => void;
};

export type TechnicalDifficultiesParams = {
  /** The task that has failed. Without a task, the patient can only report the problem and leave. */
  retryType?: keyof typeof RetryType;
  /** How often the patient can still retry the task. 3 by default. */
  retries?: number;
  /** A description of the problem for the report. Only used without `retryType`. */
  issueDescription?: string;
};

/**
 * Runs a failed task again. Resolves with `undefined` if the task succeeds. If it fails again, resolves with the
 * reason, which can be an empty text.
 */
export type RetryAction = () => Promise<string | undefined>;

export type IssueReporter = (report: { remarks: string }) => Promise<unknown>;
