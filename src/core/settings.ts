/** All settings that each build needs, with their types. A missing optional text becomes an empty string. */
const settingTypes = {
  productionURL: 'baseURL',
  stagingURL: 'baseURL',
  directoryURL: 'baseURL',
  directoryAnalyticsURL: 'baseURL',
  shortLinkURL: 'baseURL',
  dynamicLinkURL: 'baseURL',
  paymentURL: 'baseURL',
  paymentKey: 'text',
  medkitAPIKey: 'text',
  publicSiteURL: 'baseURL',
  filesURL: 'baseURL',
  qrCodeURL: 'baseURL',
  captchaURL: 'baseURL',
  captchaKey: 'text',
  assistantCaptchaKey: 'optionalText',
  programCaptchaKey: 'optionalText',
  flagsURL: 'baseURL',
  flagsKey: 'text',
  placesURL: 'baseURL',
  placesKey: 'text',
  insightURL: 'baseURL',
  storeURL: 'baseURL',
  sessionProject: 'text',
  pushSenderId: 'optionalText',
  testMobileNumber: 'optionalText',
  pharmacyNumber: 'text',
  supportMobile: 'text',
  supportLandline: 'text',
  supportEmail: 'text',
  sensorPolicyURL: 'baseURL',
  helpCentreURL: 'baseURL',
  refundFormURL: 'baseURL',
  campaignFormURL: 'baseURL',
  immunizationCalendarURL: 'fileURL',
  callHost: 'optionalText',
  accessCodes: 'optionalText',
} as const;

export type SettingName = keyof typeof settingTypes;
export type Settings = Record<SettingName, string>;

const settingNames = Object.keys(settingTypes) as SettingName[];

/** Returns the checked settings. Throws an error that names the first missing or invalid setting. */
export function checkSettings(settings: Partial<Settings>): Settings {
  const entries = settingNames.map((name) => [name, parseSetting(name, settings[name])]);
  return Object.fromEntries(entries) as Settings;
}

/** Like `checkSettings`, but reads the settings from environment variables, such as `EXPO_PUBLIC_filesURL`. */
export function checkEnvironment(environment: Record<string, string | undefined>): Settings {
  const entries = settingNames.map((name) => [name, environment[`EXPO_PUBLIC_${name}`]]);
  return checkSettings(Object.fromEntries(entries));
}

/**
 * Returns the value of a setting, and throws an error if the value is invalid. Adds a missing slash to a base URL, so
 * that a path can follow it.
 */
function parseSetting(name: SettingName, value = ''): string {
  const settingType = settingTypes[name];
  if (!value && settingType !== 'optionalText') throw createSettingError(`The setting ${name} is missing.`);
  if (settingType === 'text' || settingType === 'optionalText') return value;
  if (!isWebAddress(value)) throw createSettingError(`The setting ${name} is no web address: "${value}".`);
  const needsSlash = settingType === 'baseURL' && !value.endsWith('/');
  return needsSlash ? `${value}/` : value;
}

/** Whether the value is a web URL to which a path can be added. So it must not have a query or a fragment ("#…"). */
export function isWebAddress(value: string): boolean {
  const webURLWithoutQuery = /^https?:\/\/[^/\s?#][^\s?#]*$/;
  if (!webURLWithoutQuery.test(value)) return false;
  try {
    new URL(value);
    return true;
  } catch {
    return false;
  }
}

/** Creates an error without a stack trace, because build tools would print the stack trace below the message. */
export const createSettingError = (message: string): Error => Object.assign(new Error(message), { stack: '' });
