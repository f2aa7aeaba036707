import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * The type of `resilienceCases` in a feature's `routes.samples.ts`. The keys are route names and form types. To test a
 * route twice with different params, add an entry with any other name and set its `route`.
 */
export type ResilienceCases = Record<string, ResilienceCase>;

/**
 * Describes a screen for the resilience tests, which open each screen several times, for example while the back end is
 * slow or fails.
 */
export type ResilienceCase = {
  /** Fields for `sandbox.createAccount`, such as `{ babies: true }`. */
  account?: object;
  /** Creates the route params. Default: the sample params of the route. */
  params?: (account: SampleAccount) => unknown;
  /** Default: the key of this entry. */
  route?: string;
  /**
   * True if the screen opens right after sign-in, before the app has fetched the details of the account's patient
   * records.
   */
  opensWithoutRecords?: boolean;
  /** Texts that the screen can show while the back end is slow or fails. */
  allowedTexts?: RegExp;
  /** Texts that can disappear, such as a countdown. */
  temporaryTexts?: RegExp;
  /** Texts that need optional fields of a response. */
  optionalTexts?: RegExp;
  /** Texts that the screen removes after a failed refresh, because the texts can be outdated. */
  freshOnlyTexts?: RegExp;
  /** Why the test accepts missing content without an error. The content must still appear after a retry. */
  whyNoError?: string;
  /** Why the test accepts a screen that never stops loading. */
  whyLoading?: string;
  /** Why the test accepts that missing content only loads when the patient opens the screen again. */
  whyNoRetry?: string;
};
