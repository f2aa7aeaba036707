import type { SettingName } from '@/core/settings';

// The bundler writes each value in where its name stands, so every name has to stand here in full.
export const givenSettings: Record<SettingName, string | undefined> = {
  productionURL: process.env.EXPO_PUBLIC_productionURL,
  stagingURL: process.env.EXPO_PUBLIC_stagingURL,
  directoryURL: process.env.EXPO_PUBLIC_directoryURL,
  directoryAnalyticsURL: process.env.EXPO_PUBLIC_directoryAnalyticsURL,
  shortLinkURL: process.env.EXPO_PUBLIC_shortLinkURL,
  dynamicLinkURL: process.env.EXPO_PUBLIC_dynamicLinkURL,
  paymentURL: process.env.EXPO_PUBLIC_paymentURL,
  paymentKey: process.env.EXPO_PUBLIC_paymentKey,
  publicSiteURL: process.env.EXPO_PUBLIC_publicSiteURL,
  filesURL: process.env.EXPO_PUBLIC_filesURL,
  captchaURL: process.env.EXPO_PUBLIC_captchaURL,
  captchaKey: process.env.EXPO_PUBLIC_captchaKey,
  flagsURL: process.env.EXPO_PUBLIC_flagsURL,
  flagsKey: process.env.EXPO_PUBLIC_flagsKey,
  insightURL: process.env.EXPO_PUBLIC_insightURL,
  storeURL: process.env.EXPO_PUBLIC_storeURL,
  sessionProject: process.env.EXPO_PUBLIC_sessionProject,
  pushSenderId: process.env.EXPO_PUBLIC_pushSenderId,
  testMobileNumber: process.env.EXPO_PUBLIC_testMobileNumber,
  pharmacyNumber: process.env.EXPO_PUBLIC_pharmacyNumber,
  supportMobile: process.env.EXPO_PUBLIC_supportMobile,
  supportLandline: process.env.EXPO_PUBLIC_supportLandline,
  supportEmail: process.env.EXPO_PUBLIC_supportEmail,
  sensorPolicyURL: process.env.EXPO_PUBLIC_sensorPolicyURL,
};
