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
 * A page can send messages with these topics to the modal. A message with `autoHeight` contains the height of the page.
 * After a message with `recalculateNeeded`, the modal measures the height again each time it has loaded a page.
 */
export const RNEvents = { autoHeight: 'rn_autoHeight', recalculateNeeded: 'rn_recalculateNeeded' } as const;
