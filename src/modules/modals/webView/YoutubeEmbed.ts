import { settings } from '@/core/config';

import type { WebViewModifier } from './types';

/** Shows a YouTube video. */
export const YoutubeEmbed: WebViewModifier<'WebViewModal/YoutubeEmbed'> = () => ({
  // For the error message "The video could not be loaded."
  pageName: 'The video',
  webViewProps: {
    autoplay: true,
    referrer: settings.publicSiteURL,
    // By default, the modal hides the page until the page has sent its height. The page of a video may never send one.
    style: { opacity: 1 },
  },
});
