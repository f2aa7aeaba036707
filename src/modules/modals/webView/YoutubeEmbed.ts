import { settings } from '@/core/config';

import type { WebViewModifier } from './types';

/** A video's page may never tell its height, so it shows from the start. */
export const YoutubeEmbed: WebViewModifier<'WebViewModal/YoutubeEmbed'> = () => ({
  subject: 'The video',
  webViewProps: { autoplay: true, referrer: settings.publicSiteURL, style: { opacity: 1 } },
});
