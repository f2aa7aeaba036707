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
  /** Texts that the screen doesn't show if the back end omits the optional fields of its responses. */
  optionalTexts?: RegExp;
  /** Texts that the screen removes after a failed refresh, because the texts can be outdated. */
  freshOnlyTexts?: RegExp;
  /** Why the screen shows no error message although content is missing. The content must still appear after a retry. */
  whyNoError?: string;
  /** Why the screen never stops loading. */
  whyLoading?: string;
  /** Why a retry doesn't load missing content. The patient must open the screen again. */
  whyNoRetry?: string;
};
