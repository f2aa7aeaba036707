import type { WebViewModifier } from './types';

/** A video's page may never tell its height, so it shows from the start. */
export const YoutubeEmbed: WebViewModifier<'WebViewModal/YoutubeEmbed'> = () => ({
  webViewProps: { autoplay: true, style: { opacity: 1 } },
});
