/** What a build has to be told, and of which kind it is. An optional text may be left out; it is then empty. */
const kinds = {
  productionURL: 'address',
  stagingURL: 'address',
  directoryURL: 'address',
  directoryAnalyticsURL: 'address',
  shortLinkURL: 'address',
  dynamicLinkURL: 'address',
  paymentURL: 'address',
  paymentKey: 'text',
  medkitAPIKey: 'text',
  publicSiteURL: 'address',
  filesURL: 'address',
  qrCodeURL: 'address',
  captchaURL: 'address',
  captchaKey: 'text',
  assistantCaptchaKey: 'optional text',
  programCaptchaKey: 'optional text',
  flagsURL: 'address',
  flagsKey: 'text',
  placesURL: 'address',
  placesKey: 'text',
  insightURL: 'address',
  storeURL: 'address',
  sessionProject: 'text',
  pushSenderId: 'optional text',
  testMobileNumber: 'optional text',
  pharmacyNumber: 'text',
  supportMobile: 'text',
  supportLandline: 'text',
  supportEmail: 'text',
  sensorPolicyURL: 'address',
  helpCentreURL: 'address',
  refundFormURL: 'address',
  campaignFormURL: 'address',
  immunizationCalendarURL: 'address of a file',
  callHost: 'optional text',
  accessCodes: 'optional text',
} as const;

export type SettingName = keyof typeof kinds;
export type Settings = Record<SettingName, string>;

const settingNames = Object.keys(kinds) as SettingName[];

/** The settings, each checked; throws one sentence that names the first one that is missing or wrong. */
export function checkSettings(given: Partial<Settings>): Settings {
  return Object.fromEntries(settingNames.map((name) => [name, checkSetting(name, given[name])])) as Settings;
}

/** The same for those that a command gets from its environment. */
export const checkEnvironment = (given: Record<string, string | undefined>): Settings =>
  checkSettings(Object.fromEntries(settingNames.map((name) => [name, given[`EXPO_PUBLIC_${name}`]])));

function checkSetting(name: SettingName, value = ''): string {
  if (!value && kinds[name] !== 'optional text') throw settingFailure(`The setting ${name} is missing.`);
  if (!kinds[name].startsWith('address')) return value;
  if (!isWebAddress(value)) throw settingFailure(`The setting ${name} is no web address: "${value}".`);
  return kinds[name] === 'address of a file' || value.endsWith('/') ? value : `${value}/`;
}

/** Whether paths can follow it: a query or a fragment would swallow them. */
export function isWebAddress(value: string): boolean {
  if (!/^https?:\/\/[^/\s?#][^\s?#]*$/.test(value)) return false;
  try {
    return Boolean(new URL(value));
  } catch {
    return false;
  }
}

/** Tools print a failure's whole stack, but who sets a setting needs no more than the sentence. */
export const settingFailure = (sentence: string): Error => Object.assign(new Error(sentence), { stack: '' });
