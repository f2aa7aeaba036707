import { X509Certificate } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import type { ConfigContext, ExpoConfig } from 'expo/config';

import { checkEnvironment, isWebAddress, type SettingName, settingFailure } from './src/core/settings.ts';

const {
  TESSALINE_updatesURL: updatesURL,
  TESSALINE_updatesCertificate: updatesCertificate,
  TESSALINE_googleServicesFile: googleServicesFile,
  // Without any key, opening a map would end the app.
  TESSALINE_mapsKey: mapsKey = 'missing',
  TESSALINE_withoutZoom: withoutZoom,
} = process.env;

const publicPages = [
  ...['/search', '/portal/', '/city', '/hospital', '/specialty'],
  ...['/specializations', '/conditions', '/services', '/hmo'],
];

type LinkedSite = {
  setting: SettingName;
  /** How the pages begin. None may be one that the app itself opens in the browser, which would lead in a circle. */
  pages: string[];
  /** The web knows the site with and without "www". */
  alsoWithWWW?: true;
};

/** The sites whose pages a phone opens in the app in place of its browser. */
const linkedSites: LinkedSite[] = [
  { setting: 'publicSiteURL', pages: publicPages, alsoWithWWW: true },
  { setting: 'directoryURL', pages: publicPages, alsoWithWWW: true },
  { setting: 'productionURL', pages: ['/success', '/error', '/cancel', '/apptreminder/'] },
  { setting: 'shortLinkURL', pages: ['/'] },
  { setting: 'dynamicLinkURL', pages: ['/'] },
];

// Every command reads this file, and most of them need none of these settings.
const makesNativeProject = process.argv.some((word) => /^(prebuild|run:(android|ios))$/.test(word));

/** What app.json says, and for a native project what only the one who builds it can tell. */
export default ({ config }: ConfigContext): ExpoConfig =>
  makesNativeProject ? nativeConfig(config as ExpoConfig) : (config as ExpoConfig);

function nativeConfig(config: ExpoConfig): ExpoConfig {
  const settings = checkEnvironment(process.env);
  if (googleServicesFile) checkFile('TESSALINE_googleServicesFile', googleServicesFile, JSON.parse);
  return {
    ...config,
    updates: updates(),
    plugins: [
      // Of all plugins the first has the last word.
      ...(withoutZoom ? ['./plugins/withoutZoom.js'] : []),
      ...(config.plugins ?? []),
      ['react-native-maps', { androidGoogleMapsApiKey: mapsKey, iosGoogleMapsApiKey: mapsKey }],
    ],
    android: {
      ...config.android,
      intentFilters: linkedSites.map((site) => linksTo(settings[site.setting], site)),
      // Without it the phone gets no push messages.
      ...(googleServicesFile && { googleServicesFile }),
    },
  };
}

/** Newer code is taken only over https and only when the certificate within the app vouches for it. */
function updates(): ExpoConfig['updates'] {
  if (!updatesURL && !updatesCertificate) return { enabled: false };
  if (!updatesURL?.startsWith('https://') || !isWebAddress(updatesURL)) {
    throw settingFailure('The setting TESSALINE_updatesURL is no https address.');
  }
  if (!updatesCertificate) throw settingFailure('The setting TESSALINE_updatesCertificate is missing.');
  checkFile('TESSALINE_updatesCertificate', updatesCertificate, (text) => new X509Certificate(text));
  return {
    url: `${updatesURL.replace(/\/$/, '')}/api/check-update`,
    codeSigningCertificate: relative('', updatesCertificate),
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
    // The app itself asks, on its first screens.
    checkAutomatically: 'ON_ERROR_RECOVERY',
  };
}

/** Found out later, a wrong file would leave half a project behind. */
function checkFile(setting: string, path: string, read: (text: string) => unknown): void {
  try {
    read(readFileSync(path, 'utf8'));
  } catch {
    throw settingFailure(`The setting ${setting} names no file of its kind: "${path}".`);
  }
}

/** The system asks the site whether the app may have its links. */
function linksTo(address: string, { pages, alsoWithWWW }: LinkedSite) {
  const { protocol, hostname } = new URL(address);
  const scheme = protocol.replace(':', '');
  const hosts = alsoWithWWW && !hostname.startsWith('www.') ? [hostname, `www.${hostname}`] : [hostname];
  const data = hosts.flatMap((host) => pages.map((pathPrefix) => ({ scheme, host, pathPrefix })));
  return { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data };
}
