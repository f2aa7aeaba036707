type PageParams = {
  url?: string;
  title?: string;
  /** The screen to go to when the page is left; one screen back without it. */
  backTo?: string;
};

export type WebViewScreenParams = PageParams & { isPayment?: boolean };

export type OldWebViewParams = PageParams & {
  /** Shown in place of `url`. */
  source?: { uri?: string; html?: string };
  showBottomBar?: boolean;
  /** Runs in the page once it has loaded. */
  injectedCode?: string;
};
