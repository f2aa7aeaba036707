import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * What a feature's `routes.samples.ts` can export as `resilienceCases`. The keys are route names and form types. To
 * open a route a second time, with other params, add an entry with any other name and set its `route`.
 */
export type ResilienceCases = Record<string, ResilienceCase>;

/**
 * What the resilience tests need to know about a screen. They open each screen several times, for example while the
 * back end is slow or fails.
 */
export type ResilienceCase = {
  /** Fields for `sandbox.createAccount`, such as `{ babies: true }`, if the screen needs a special account. */
  account?: object;
  /** Creates the route params. By default, the route's entry in `samples` creates them. */
  params?: (account: SampleAccount) => unknown;
  /** The route, if its name isn't the key of this case. */
  route?: string;
  /**
   * True if the screen opens right after sign-in, before the app has fetched the details of the account's patient
   * records.
   */
  isFirstScreen?: boolean;
  /** Texts that the screen is allowed to show only while the back end is slow or fails. */
  allowedTexts?: RegExp;
  /** Texts that can disappear again, such as a countdown. The tests don't report them as missing. */
  temporaryTexts?: RegExp;
  /** Texts that are missing if the back end omits the optional fields of its responses. */
  optionalTexts?: RegExp;
  /** Texts that the screen removes after a failed refresh, because they may be outdated. */
  freshOnlyTexts?: RegExp;
  /**
   * The reason why the screen is allowed to show no error while content is missing. The content must still appear after
   * a retry.
   */
  whyNoError?: string;
  /** The reason why the screen is allowed to keep showing a spinner. */
  whyLoading?: string;
  /** The reason why the screen is allowed to load missing content only when the patient opens it again. */
  whyNoRetry?: string;
};
