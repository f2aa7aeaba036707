import type { Settings } from '../src/core/settings.ts';
import type { HostName } from './hosts.ts';
import type { Sandbox } from './sandbox.ts';

/** Creates the settings for an app whose requests all go to this sandbox. */
export function createSettings(sandbox: Sandbox): Settings {
  const getURL = (host: HostName) => `${sandbox.getOrigin(host)}/`;
  return {
    productionURL: getURL('api'),
    stagingURL: getURL('staging'),
    directoryURL: getURL('directory'),
    directoryAnalyticsURL: getURL('insight'),
    shortLinkURL: getURL('go'),
    dynamicLinkURL: getURL('go'),
    paymentURL: getURL('pay'),
    paymentKey: 'sandbox',
    medkitAPIKey: '0'.repeat(128),
    publicSiteURL: getURL('site'),
    filesURL: getURL('files'),
    qrCodeURL: getURL('site'),
    captchaURL: getURL('captcha'),
    captchaKey: 'sandbox',
    assistantCaptchaKey: 'sandbox',
    programCaptchaKey: 'sandbox',
    flagsURL: getURL('flags'),
    flagsKey: 'sandbox',
    placesURL: getURL('places'),
    placesKey: 'sandbox',
    insightURL: getURL('insight'),
    storeURL: getURL('site'),
    sessionProject: 'sandbox',
    pushSenderId: '',
    testMobileNumber: '',
    pharmacyNumber: '0917 555 0100',
    supportMobile: '0917 555 0101',
    supportLandline: '(02) 8555 0102 loc. 103',
    supportEmail: 'support@weighnow.example',
    sensorPolicyURL: `${getURL('site')}sensor-privacy`,
    helpCentreURL: `${getURL('site')}help/`,
    refundFormURL: getURL('site'),
    callHost: 'calls.tessaline.example',
    campaignFormURL: `${getURL('site')}campaign-form`,
    immunizationCalendarURL: `${getURL('site')}immunization-calendar.pdf`,
    accessCodes: 'SAMPLECODE01,SAMPLECODE02',
  };
}
