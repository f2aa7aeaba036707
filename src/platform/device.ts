import { appVersions } from '@/core/config';

/** A browser goes the way of an Android phone, and no version of the system is too old for it. */
export const systemName: 'android' | 'ios' = 'android';

/** The API level on Android, the version's text on iOS. */
export const systemVersion = '36';

/** The installed build, as people read it. */
export const installedVersion = appVersions.buildCode;

export const hasGoogleServices = () => Promise.resolve(true);
