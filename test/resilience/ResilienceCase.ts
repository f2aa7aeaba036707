import type { SampleAccount } from '../../sandbox/controlTypes';

/**
 * What a feature's `routes.samples.ts` can export as `resilienceCases`. The keys are route names and form types. To
 * open a route a second time, with other params, add an entry with any other name and set its `route`.
 */
export type ResilienceCases = Record<string, ResilienceCase>;

/** How a screen differs from others in the tests that open it with a slow, failing, silent or minimal back end. */
export type ResilienceCase = {
  /** Details of the sample account that the screen needs, such as `{ babies: true }`. */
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
  /** Texts that only appear with a bad back end, but are correct. */
  allowedTexts?: RegExp;
  /** Texts that are allowed to be missing even when the screen is complete. */
  temporaryTexts?: RegExp;
  /** Texts of the complete screen that need optional fields of a response. */
  optionalTexts?: RegExp;
  /** Texts that the screen removes after a failed refresh, because they may be outdated. */
  freshOnlyTexts?: RegExp;
  /** Why the screen shows no error while content is missing. The content must still appear after a retry. */
  whyNoError?: string;
  /** Why the screen keeps showing a spinner. */
  whyLoading?: string;
  /** Why missing content only appears when the patient opens the screen again. */
  whyNoRetry?: string;
};
