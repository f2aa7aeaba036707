/** @unused */
export const ScreenName = 'Modal__WebView';

/** The pages that have a modifier. The route param `__modifierKey` selects one of them. */
export const ModalKeys = {
  ProfileAnnouncement: 'WebViewModal/ProfileAnnouncement',
  YoutubeEmbed: 'WebViewModal/YoutubeEmbed',
} as const;

/**
 * The topics of the messages that a page can send to the modal. `autoHeight` contains the height of the page. With
 * `recalculateNeeded`, the page asks the modal to measure that height again after loading.
 */
export const RNEvents = { autoHeight: 'rn_autoHeight', recalculateNeeded: 'rn_recalculateNeeded' } as const;
