import { injectedSettings } from '@/platform/device/injectedSettings';

import { checkSettings } from './settings';

export const appVersions = {
  /**
   * The release date as year, month and day. If the minimum version from the back end is a higher number, the app is
   * outdated.
   */
  internalVersion: 20250731,
  codepushVersion: 380,
  buildCode: '9.15.1',
};

export const settings = checkSettings(injectedSettings);

export const appConfig = {
  tokenLimit: 100,
  appVersions,
  debugMode: false,
  EndpointURLs: { staging: settings.stagingURL, production: settings.productionURL },
  doctorDirectory: settings.directoryURL,
  doctorDirectoryAnalytics: `${settings.directoryAnalyticsURL}v1/pageviews/mobile`,
  shortLink: settings.shortLinkURL,
  paymentGateway: settings.paymentURL,
  paymentAPIKey: settings.paymentKey,
  baseURL: settings.productionURL,
  gcmSenderId: settings.pushSenderId,

  get getDirectoryAPIURL() {
    return `${this.doctorDirectory}api`;
  },
  get apiURL() {
    return `${this.baseURL}api`;
  },
  get getMode() {
    return this.debugMode;
  },
};
