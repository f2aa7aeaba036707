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
  publicSiteURL: 'address',
  filesURL: 'address',
  captchaURL: 'address',
  captchaKey: 'text',
  flagsURL: 'address',
  flagsKey: 'text',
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
} as const;

export type SettingName = keyof typeof kinds;
export type Settings = Record<SettingName, string>;

export const settingNames = Object.keys(kinds) as SettingName[];

/** The settings, each checked; throws one sentence that names the first one that is missing or wrong. */
export function checkSettings(given: Partial<Settings>): Settings {
  return Object.fromEntries(settingNames.map((name) => [name, checkSetting(name, given[name])])) as Settings;
}

function checkSetting(name: SettingName, value = ''): string {
  if (!value && kinds[name] !== 'optional text') throw new Error(`The setting ${name} is missing.`);
  if (kinds[name] !== 'address') return value;
  if (!/^https?:\/\/[^/\s]+/.test(value)) throw new Error(`The setting ${name} is no web address: "${value}".`);
  return value.endsWith('/') ? value : `${value}/`;
}
