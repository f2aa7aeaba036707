import { appConfig, settings } from '@/core/config';
import { logCrash, logEvent } from '@/core/logging/logging';
import { getParameterByName } from '@/core/parameters';
import { path } from '@/core/requests/path';
import { followRedirects } from '@/platform/web/finalURL';

import { type ManualVerificationErrorType, ManualVerificationErrorTypes } from './constants';

const { DOCTOR_CODE, DOCTOR_LINK, NO_CODE, NO_TOKEN, TOO_LONG, UNKNOWN, WRONG_START } = ManualVerificationErrorTypes;

const longestCode = 8;

const ownSites = [settings.publicSiteURL, settings.productionURL, settings.stagingURL];

/** The patient record that a link leads to. */
const tokenExtractor = (address?: string | null): string | null => getParameterByName('token', address) || null;

/**
 * The patient record behind the short link that a doctor gave, typed whole or only its last characters. Rejects with
 * one of `ManualVerificationErrorTypes`.
 */
export async function verifyManualLink(typed: string): Promise<string> {
  const text = typed.trim();
  const code = text.startsWith(appConfig.shortLink) ? text.slice(appConfig.shortLink.length) : text;
  if (!code) return Promise.reject(NO_CODE);

  const found = refusalOf(code) ?? (await follow(code));
  if (typeof found === 'string') {
    logEvent('MTVerification_s')();
    return found;
  }
  // The code leads to a patient's record, so that reports name only the kind of refusal.
  logEvent('MTVerification_f')({ reason: found });
  logCrash('MTVerification_f', found)();
  return Promise.reject(found);
}

function refusalOf(code: string): ManualVerificationErrorType | undefined {
  const link = appConfig.shortLink + code;
  if (link.includes(new URL(settings.productionURL).host)) return WRONG_START;
  if (/doctor\/|doc\/|com\/doc/.test(link)) return DOCTOR_LINK;
  return code.length > longestCode ? TOO_LONG : undefined;
}

async function follow(code: string): Promise<string | ManualVerificationErrorType> {
  try {
    const { address } = await followRedirects('GET', appConfig.shortLink + path`${code}`);
    const token = ownSites.some((site) => address.startsWith(site)) && tokenExtractor(address);
    return token || ((await isDoctor(code)) ? DOCTOR_CODE : NO_TOKEN);
  } catch {
    return UNKNOWN;
  }
}

const isDoctor = (code: string) =>
  followRedirects('HEAD', settings.productionURL + path`doctor/${code}`).then(
    ({ status }) => status === 200,
    () => false,
  );
