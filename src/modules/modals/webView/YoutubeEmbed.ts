import { settings } from '@/core/config';

import type { WebViewModifier } from './types';

/** Shows a YouTube video. */
export const YoutubeEmbed: WebViewModifier<'WebViewModal/YoutubeEmbed'> = () => ({
  subject: 'The video',
  webViewProps: {
    autoplay: true,
    referrer: settings.publicSiteURL,
    // Usually the page is hidden until it has sent its height. The page of a video may never send one.
    style: { opacity: 1 },
  },
});
