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
  // Without it the phone gets no push messages.
  android: { ...config.android, ...(googleServicesFile && { googleServicesFile }) },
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
