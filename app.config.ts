import { relative } from 'node:path';
import type { ConfigContext, ExpoConfig } from 'expo/config';

const {
  TESSALINE_updatesURL: updatesURL,
  TESSALINE_updatesCertificate: updatesCertificate,
  TESSALINE_googleServicesFile: googleServicesFile,
} = process.env;

/** What app.json says, and what only the one who builds a phone's app can tell. All of that may be left out. */
export default ({ config }: ConfigContext): ExpoConfig => ({
  ...(config as ExpoConfig),
  updates: updates(),
  android: {
    ...config.android,
    intentFilters: linkFilters(),
    // Without it the phone gets no push messages.
    ...(googleServicesFile && { googleServicesFile }),
  },
  ios: { ...config.ios, associatedDomains: linkHosts().map((host) => `applinks:${host}`) },
});

/** The phone gives links to these sites to the app, once each site says in its well-known files that it knows the app. */
function linkHosts(): string[] {
  const hostsOf = (...names: string[]) =>
    names.flatMap((name) => /^https:\/\/([^/:]+)/.exec(process.env[`EXPO_PUBLIC_${name}`] ?? '')?.[1] ?? []);
  const publicSites = hostsOf('directoryURL', 'publicSiteURL').flatMap((host) => [host, `www.${host}`]);
  return [...new Set([...publicSites, ...hostsOf('productionURL', 'stagingURL', 'shortLinkURL', 'dynamicLinkURL')])];
}

function linkFilters(): NonNullable<ExpoConfig['android']>['intentFilters'] {
  const data = linkHosts().map((host) => ({ scheme: 'https', host }));
  return data.length ? [{ action: 'VIEW', category: ['DEFAULT', 'BROWSABLE'], autoVerify: true, data }] : [];
}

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
