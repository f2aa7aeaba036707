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
  /** Creates the route params. By default, the function in `samples` creates them. */
  params?: (account: SampleAccount) => unknown;
  /** The route name. By default, the key of this case. */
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
  /** Texts that only appear if responses contain their optional fields. */
  optionalTexts?: RegExp;
  /** Texts that the screen removes after a failed refresh, because the texts may be outdated. */
  freshOnlyTexts?: RegExp;
  /**
   * The reason why the screen is allowed to show no error while content is missing. The content must still appear after
   * a retry.
   */
  whyNoError?: string;
  /** The reason why the screen is allowed to show a spinner all the time. */
  whyLoading?: string;
  /** The reason why the screen is allowed to load missing content only when the patient opens it again. */
  whyNoRetry?: string;
};
