import { appConfig, appVersions } from '@/core/config';
import { installedVersion, systemName } from '@/platform/device/device';

export const InternalAppVersionIncrementValue = { MAJOR: 50, MINOR: 5, PATCH: 1 } as const;

type VersionInfo = {
  appVersion: number;
  remoteVersion: number;
  /** Whether the app store has a newer version. */
  fromStoreStatus: boolean;
};

/** Whether the back end no longer supports this version of the app. `remoteVersion` is the minimum version. */
export const isForcedBlock = (remoteVersion: number): boolean => appVersions.internalVersion < remoteVersion;

/** Whether to recommend an update to the patient. A patch release alone is not enough. */
const isAppOutdated = (appVersion: number, remoteVersion: number, hasStoreUpdate: boolean): boolean =>
  hasStoreUpdate || remoteVersion - appVersion >= InternalAppVersionIncrementValue.MINOR;

/** Like `isAppOutdated`, but takes the `System` slice of the store. */
export const isAppOutdatedProps = (versionInfo?: VersionInfo): boolean =>
  !!versionInfo && isAppOutdated(versionInfo.appVersion, versionInfo.remoteVersion, versionInfo.fromStoreStatus);

/** Returns the version that the app shows to the patient, who may need it when contacting support. */
export function getAppVersionString(): string {
  const { internalVersion, codepushVersion } = appVersions;
  const betaSuffix = appConfig.debugMode ? ' (!BETA!)' : '';
  return `${installedVersion}${systemName.charAt(0)}_${internalVersion}_${codepushVersion}${betaSuffix}`;
}
