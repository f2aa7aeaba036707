import { relative } from 'node:path';
import type { ConfigContext, ExpoConfig } from 'expo/config';

const {
  TESSALINE_updatesURL: updatesURL,
  TESSALINE_updatesCertificate: updatesCertificate,
  TESSALINE_googleServicesFile: googleServicesFile,
} = process.env;

const sitePages = [
  ...['/search', '/portal/', '/city', '/hospital', '/specialty'],
  ...['/specializations', '/conditions', '/services', '/hmo'],
];

/**
 * By the setting that names a site, how its pages begin that a phone opens in the app in place of its browser. None of
 * them may be one that the app itself opens in the browser, which would lead in a circle.
 */
const linkedPages = {
  publicSiteURL: sitePages,
  directoryURL: sitePages,
  productionURL: ['/success', '/error', '/cancel', '/apptreminder/'],
  shortLinkURL: ['/'],
  dynamicLinkURL: ['/'],
};

/** What app.json says, and what only the one who builds a phone's app can tell. All of that may be left out. */
export default ({ config }: ConfigContext): ExpoConfig => ({
  ...(config as ExpoConfig),
  updates: updates(),
  android: {
    ...config.android,
    intentFilters: Object.entries(linkedPages).flatMap(([setting, pages]) => linksTo(setting, pages)),
    // Without it the phone gets no push messages.
    ...(googleServicesFile && { googleServicesFile }),
  },
});

/** Newer code is taken only over https and only when the certificate within the app vouches for it. */
function updates(): ExpoConfig['updates'] {
  if (!updatesURL && !updatesCertificate) return { enabled: false };
  if (!updatesURL?.startsWith('https://')) throw new Error('The setting TESSALINE_updatesURL is no https address.');
  if (!updatesCertificate) throw new Error('The setting TESSALINE_updatesCertificate is missing.');
  return {
    url: `${updatesURL.replace(/\/$/, '')}/api/check-update`,
    codeSigningCertificate: relative('', updatesCertificate),
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
    // The app itself asks, on its first screens.
    checkAutomatically: 'ON_ERROR_RECOVERY',
  };
}

/** The system asks the site whether the app may have its links. */
function linksTo(setting: string, pages: string[]) {
  const address = process.env[`EXPO_PUBLIC_${setting}`];
  if (!address?.startsWith('https://')) return [];
  const { host } = new URL(address);
  const data = pages.map((pathPrefix) => ({ scheme: 'https', host, pathPrefix }));
  return [{ action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data }];
}
