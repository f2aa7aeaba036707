import { appConfig, settings } from '@/core/config';
import { logCrash, logEvent } from '@/core/logging/logging';
import { getParameterByName } from '@/core/parameters';
import { path as encodePath } from '@/core/requests/path';
import { followRedirects } from '@/platform/web/finalURL';

import { type ManualVerificationErrorType, ManualVerificationErrorTypes } from './constants';

const { DOCTOR_CODE, DOCTOR_LINK, NO_CODE, NO_TOKEN, TOO_LONG, UNKNOWN, WRONG_START } = ManualVerificationErrorTypes;

const maxCodeLength = 8;

const successEvent = 'MTVerification_s';
const failureEvent = 'MTVerification_f';

const trustedSites = [settings.publicSiteURL, settings.productionURL, settings.stagingURL];

type LinkResult = { token: string } | { errorType: ManualVerificationErrorType };

/**
 * Returns the token of the patient record (a patient's data at one doctor) to which a doctor's short link leads. The
 * patient can type the whole link or only the code at its end. Rejects with one of `ManualVerificationErrorTypes`.
 */
export async function verifyManualLink(typedText: string): Promise<string> {
  const trimmedText = typedText.trim();
  const isWholeLink = trimmedText.startsWith(appConfig.shortLink);
  const code = isWholeLink ? trimmedText.slice(appConfig.shortLink.length) : trimmedText;
  if (!code) return Promise.reject(NO_CODE);

  const formatError = getFormatError(code);
  const linkResult = formatError ? { errorType: formatError } : await followShortLink(code);
  if ('token' in linkResult) {
    logEvent(successEvent)();
    return linkResult.token;
  }
  // Don't log the code, because it gives access to a patient record.
  logEvent(failureEvent)({ reason: linkResult.errorType });
  logCrash(failureEvent, linkResult.errorType)();
  return Promise.reject(linkResult.errorType);
}

function getFormatError(code: string): ManualVerificationErrorType | undefined {
  // The screen shows `appConfig.shortLink` in front of the text field, so the patient sees this link.
  const visibleLink = appConfig.shortLink + code;
  const websiteHost = new URL(settings.productionURL).host;
  const containsWebsiteLink = visibleLink.includes(websiteHost);
  if (containsWebsiteLink) return WRONG_START;
  // "com/doc" also finds a code such as "doc123" after a short link such as "https://example.com/".
  const containsDoctorLink = ['doctor/', 'doc/', 'com/doc'].some((linkPart) => visibleLink.includes(linkPart));
  if (containsDoctorLink) return DOCTOR_LINK;
  return code.length > maxCodeLength ? TOO_LONG : undefined;
}

async function followShortLink(code: string): Promise<LinkResult> {
  try {
    const encodedCode = encodePath`${code}`;
    const shortLink = appConfig.shortLink + encodedCode;
    const { finalURL } = await followRedirects('GET', shortLink);
    const isTrusted = trustedSites.some((site) => finalURL.startsWith(site));
    const token = isTrusted && getParameterByName('token', finalURL);
    if (token) return { token };
    const isDoctor = await isDoctorCode(code);
    return { errorType: isDoctor ? DOCTOR_CODE : NO_TOKEN };
  } catch {
    return { errorType: UNKNOWN };
  }
}

/** Whether the website has a doctor's public profile with this code at the end of its URL. */
const isDoctorCode = (code: string) =>
  followRedirects('HEAD', settings.productionURL + encodePath`doctor/${code}`).then(
    ({ status }) => status === 200,
    () => false,
  );
