import { settings } from '@/core/config';

import type { WebViewSettingsFactory } from './types';

export const YoutubeEmbed: WebViewSettingsFactory<'WebViewModal/YoutubeEmbed'> = () => ({
  pageName: 'The video',
  webViewProps: {
    autoplay: true,
    referrer: settings.publicSiteURL,
    // The modal hides a page until it has sent its height. A video's page doesn't always do this, so never hide it.
    style: { opacity: 1 },
  },
});
