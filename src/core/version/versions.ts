import { appConfig, appVersions } from '@/core/config';
import { installedVersion, systemName } from '@/platform/device/device';

/** By how much the internal version grows with a release. */
export const InternalAppVersionIncrementValue = { MAJOR: 50, MINOR: 5, PATCH: 1 } as const;

type KnownVersions = { appVersion: number; remoteVersion: number; fromStoreStatus: boolean };

/** Whether the back end no longer works with this build. */
export const isForcedBlock = (remoteVersion: number): boolean => appVersions.internalVersion < remoteVersion;

/** Whether a newer build is worth telling about. */
const isAppOutdated = (appVersion: number, remoteVersion: number, fromStoreStatus: boolean): boolean =>
  fromStoreStatus || remoteVersion - appVersion >= InternalAppVersionIncrementValue.MINOR;

export const isAppOutdatedProps = (known?: KnownVersions): boolean =>
  !!known && isAppOutdated(known.appVersion, known.remoteVersion, known.fromStoreStatus);

/** The version as the person reads it to the support. */
export function getAppVersionString(): string {
  const { internalVersion, codepushVersion } = appVersions;
  const beta = appConfig.debugMode ? ' (!BETA!)' : '';
  return `${installedVersion}${systemName.charAt(0)}_${internalVersion}_${codepushVersion}${beta}`;
}
