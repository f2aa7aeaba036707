/** @unused */
export const ScreenName = 'Modal__WebView';

/** The pages that bring their own address or settings; passed as `__modifierKey`. */
export const ModalKeys = {
  ProfileAnnouncement: 'WebViewModal/ProfileAnnouncement',
  YoutubeEmbed: 'WebViewModal/YoutubeEmbed',
} as const;

/** What a page may tell the modal. */
export const RNEvents = { autoHeight: 'rn_autoHeight', recalculateNeeded: 'rn_recalculateNeeded' } as const;
