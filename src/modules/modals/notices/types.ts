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
  /** Describes the problem in the report if there is no `retryType`. */
  issueDescription?: string;
};

/**
 * Runs a failed task again. Resolves with `undefined` after a success, and otherwise with the reason for the failure.
 * The reason can be an empty text.
 */
export type RetryAction = () => Promise<string | undefined>;

export type IssueReporter = (report: { remarks: string }) => Promise<unknown>;
