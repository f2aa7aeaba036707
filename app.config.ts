import { X509Certificate } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import type { ConfigContext, ExpoConfig } from 'expo/config';

import { checkEnvironment, createSettingError, isWebAddress, type SettingName } from './src/core/settings.ts';

const {
  TESSALINE_updatesURL: updatesURL,
  TESSALINE_updatesCertificate: updatesCertificate,
  TESSALINE_googleServicesFile: googleServicesFile,
  // Without a key, the app would crash when it opens a map. With a wrong key, the map only stays blank.
  TESSALINE_mapsKey: mapsKey = 'missing',
  TESSALINE_withoutZoom: withoutZoom,
} = process.env;

const publicSitePaths = [
  ...['/search', '/portal/', '/city', '/hospital', '/specialty'],
  ...['/specializations', '/conditions', '/services', '/hmo'],
];

type LinkedSite = {
  /** The setting that contains the URL of the site. */
  setting: SettingName;
  /**
   * The phone opens links in the app if their path starts with one of these. Don't add a page that the app itself opens
   * in the browser: the phone would open it in the app again.
   */
  pathPrefixes: string[];
  /** Links to the site exist with and without "www". */
  hasWWWLinks?: true;
};

/** The sites whose links open in the app instead of the browser. */
const linkedSites: LinkedSite[] = [
  { setting: 'publicSiteURL', pathPrefixes: publicSitePaths, hasWWWLinks: true },
  { setting: 'directoryURL', pathPrefixes: publicSitePaths, hasWWWLinks: true },
  { setting: 'productionURL', pathPrefixes: ['/success', '/error', '/cancel', '/apptreminder/'] },
  { setting: 'shortLinkURL', pathPrefixes: ['/'] },
  { setting: 'dynamicLinkURL', pathPrefixes: ['/'] },
];

// All Expo commands read this file, but only these commands create a native project and need the settings.
const isNativeBuild = process.argv.some((argument) => /^(prebuild|run:(android|ios))$/.test(argument));

/** Returns the configuration from app.json. For a native project, adds what depends on the environment variables. */
export default ({ config }: ConfigContext): ExpoConfig =>
  isNativeBuild ? createNativeConfig(config as ExpoConfig) : (config as ExpoConfig);

function createNativeConfig(config: ExpoConfig): ExpoConfig {
  const settings = checkEnvironment(process.env);
  if (googleServicesFile) {
    checkFile({ setting: 'TESSALINE_googleServicesFile', path: googleServicesFile, parse: JSON.parse });
  }
  return {
    ...config,
    updates: createUpdatesConfig(),
    plugins: [
      // The first plugin makes its changes last, so the other plugins can't undo them.
      ...(withoutZoom ? ['./plugins/withoutZoom.js'] : []),
      ...(config.plugins ?? []),
      ['react-native-maps', { androidGoogleMapsApiKey: mapsKey, iosGoogleMapsApiKey: mapsKey }],
    ],
    android: {
      ...config.android,
      intentFilters: linkedSites.map((site) => createIntentFilter(settings[site.setting], site)),
      // Without this file, the phone receives no push messages.
      ...(googleServicesFile && { googleServicesFile }),
    },
  };
}

/** The app only accepts updates over https that are signed with the key of the certificate in the build. */
function createUpdatesConfig(): ExpoConfig['updates'] {
  if (!updatesURL && !updatesCertificate) return { enabled: false };
  if (!updatesURL?.startsWith('https://') || !isWebAddress(updatesURL)) {
    throw createSettingError('The setting TESSALINE_updatesURL is no https address.');
  }
  if (!updatesCertificate) throw createSettingError('The setting TESSALINE_updatesCertificate is missing.');
  checkFile({
    setting: 'TESSALINE_updatesCertificate',
    path: updatesCertificate,
    parse: (text) => new X509Certificate(text),
  });
  return {
    url: `${updatesURL.replace(/\/$/, '')}/api/check-update`,
    codeSigningCertificate: relative('', updatesCertificate),
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
    // The app's first screens check for updates themselves.
    checkAutomatically: 'ON_ERROR_RECOVERY',
  };
}

type FileCheck = { setting: string; path: string; parse: (text: string) => unknown };

/**
 * Throws if the file can't be parsed. Without this check, the build would fail later and leave an incomplete project.
 */
function checkFile({ setting, path, parse }: FileCheck): void {
  try {
    parse(readFileSync(path, 'utf8'));
  } catch {
    throw createSettingError(`The setting ${setting} names no file of its kind: "${path}".`);
  }
}

/** Makes Android open the site's links in the app. With `autoVerify`, Android first asks the site whether it agrees. */
function createIntentFilter(siteURL: string, { pathPrefixes, hasWWWLinks }: LinkedSite) {
  const { protocol, hostname } = new URL(siteURL);
  const scheme = protocol.replace(':', '');
  const needsWWWHost = hasWWWLinks && !hostname.startsWith('www.');
  const hosts = needsWWWHost ? [hostname, `www.${hostname}`] : [hostname];
  const data = hosts.flatMap((host) => pathPrefixes.map((pathPrefix) => ({ scheme, host, pathPrefix })));
  return { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data };
}
