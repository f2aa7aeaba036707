import { settings } from '@/core/config';

import type { WebViewSettingsFactory } from './types';

export const YoutubeEmbed: WebViewSettingsFactory<'WebViewModal/YoutubeEmbed'> = () => ({
  pageName: 'The video',
  webViewProps: {
    autoplay: true,
    referrer: settings.publicSiteURL,
    // By default, the page is hidden until it has sent its height. The page of a video doesn't always send its height.
    style: { opacity: 1 },
  },
});
