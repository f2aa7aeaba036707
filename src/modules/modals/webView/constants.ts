/** @unused */
export const ScreenName = 'Modal__WebView';

/**
 * The pages that have a modifier, which provides the URL and the settings of the page. The route param `__modifierKey`
 * selects one of them.
 */
export const ModalKeys = {
  ProfileAnnouncement: 'WebViewModal/ProfileAnnouncement',
  YoutubeEmbed: 'WebViewModal/YoutubeEmbed',
} as const;

/**
 * The topics of the messages from a page to the modal. `autoHeight` messages contain the height of the page. A
 * `recalculateNeeded` message makes the modal measure the height after every later page load.
 */
export const RNEvents = { autoHeight: 'rn_autoHeight', recalculateNeeded: 'rn_recalculateNeeded' } as const;
