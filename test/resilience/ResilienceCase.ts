import type { SampleAccount } from '../../sandbox/controlTypes';

/** What a feature's `routes.samples.ts` may export as `resilienceCases`, by route or `formType`. */
export type ResilienceCases = Record<string, ResilienceCase>;

export type ResilienceCase = {
  /** What the sample account needs, as in `{ babies: true }`. */
  account?: object;
  /** In place of the route's sample. */
  params?: (account: SampleAccount) => unknown;
  /** For a further view of a route, which stands under a name of its own. */
  route?: string;
  /** Opened right after a sign-in, before anything is known of the account's records. */
  isFirstScreen?: boolean;
  /** Texts that a good day doesn't show, and that are true all the same. */
  allowedTexts?: RegExp;
  /** Texts of a good day that needn't come back. */
  temporaryTexts?: RegExp;
  /** Texts from fields that the back end isn't sure to send. */
  optionalTexts?: RegExp;
  /** Texts that are withdrawn once they may be old. */
  freshOnlyTexts?: RegExp;
  /** Why what is missing needs no word. It still has to come back. */
  whyNoError?: string;
  /** Why something goes on turning. */
  whyLoading?: string;
  /** Why the content comes only when the screen is opened anew. */
  whyNoRetry?: string;
};
