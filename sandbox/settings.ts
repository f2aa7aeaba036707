import type { Settings } from '../src/core/settings.ts';
import type { Sandbox } from './sandbox.ts';

/** The settings with which the app talks to this sandbox and to nothing else. */
export function createSettings(sandbox: Sandbox): Settings {
  const at = (host: Parameters<Sandbox['origin']>[0]) => `${sandbox.origin(host)}/`;
  return {
    productionURL: at('api'),
    stagingURL: at('staging'),
    directoryURL: at('directory'),
    directoryAnalyticsURL: at('insight'),
    shortLinkURL: at('go'),
    dynamicLinkURL: at('go'),
    paymentURL: at('pay'),
    paymentKey: 'sandbox',
    medkitAPIKey: '0'.repeat(128),
    publicSiteURL: at('site'),
    filesURL: at('files'),
    qrCodeURL: at('site'),
    captchaURL: at('captcha'),
    captchaKey: 'sandbox',
    assistantCaptchaKey: 'sandbox',
    programCaptchaKey: 'sandbox',
    flagsURL: at('flags'),
    flagsKey: 'sandbox',
    placesURL: at('places'),
    placesKey: 'sandbox',
    insightURL: at('insight'),
    storeURL: at('site'),
    sessionProject: 'sandbox',
    pushSenderId: '',
    testMobileNumber: '',
    pharmacyNumber: '0917 555 0100',
    supportMobile: '0917 555 0101',
    supportLandline: '(02) 8555 0102 loc. 103',
    supportEmail: 'support@weighnow.example',
    sensorPolicyURL: `${at('site')}sensor-privacy`,
    helpCentreURL: `${at('site')}help/`,
    refundFormURL: at('site'),
    callHost: 'calls.tessaline.example',
    campaignFormURL: `${at('site')}campaign-form`,
    immunizationCalendarURL: `${at('site')}immunization-calendar.pdf`,
    accessCodes: 'SAMPLECODE01,SAMPLECODE02',
  };
}
