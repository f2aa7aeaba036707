import dayjs from 'dayjs';

import { toInstant } from '@/core/dates/instants';
import { systemName, systemVersion } from '@/platform/device/device';

/** A phone's operating system. On Android, `version` is the API level. On iOS, it is a number such as 15.1. */
export type PhoneSystem = { name: 'android' | 'ios'; version: number };

const minimumVersions = {
  android: { version: 26, label: 'Android 8.0 - Oreo (26)' },
  ios: { version: 15.1, label: 'iOS 15.1' },
};

/**
 * From `startDate`, the app no longer runs on phones whose system is older than `belowVersion`. The first entry that
 * matches a phone counts, so the lowest versions come first.
 */
const deadlines = {
  android: [
    { belowVersion: 21, startDate: '2022-11-13' },
    { belowVersion: 23, startDate: '2023-07-02' },
    { belowVersion: 26, startDate: '2025-09-29' },
  ],
  ios: [
    { belowVersion: 12.4, startDate: '2022-11-13' },
    { belowVersion: 15.1, startDate: '2025-09-29' },
  ],
};

const versionLabels: { android: Record<number, string> } = {
  android: {
    16: 'Android 4.1 - Jelly Bean (16)',
    17: 'Android 4.2 - Jelly Bean (17)',
    18: 'Android 4.3 - Jelly Bean (18)',
    19: 'Android 4.4 - KitKat (19)',
    21: 'Android 5.0 - Lollipop (21)',
    22: 'Android 5.1 - Lollipop (22)',
    23: 'Android 6.0 - Marshmallow (23)',
    24: 'Android 7.0 - Nougat (24)',
    25: 'Android 7.1 - Nougat (25)',
    26: 'Android 8.0 - Oreo (26)',
    27: 'Android 8.1 - Oreo (27)',
    28: 'Android 9.0 - Pie (28)',
    29: 'Android 10.0 (29)',
    30: 'Android 11.0 (30)',
    31: 'Android 12.0 (31)',
    32: 'Android 12.0L (32)',
    33: 'Android 13.0 (33)',
  },
};

const parseSystemVersion = (): number => Number.parseFloat(systemVersion);

export const thisPhone: PhoneSystem = { name: systemName, version: parseSystemVersion() };

export const getMinimumVersionLabel = ({ name }: PhoneSystem): string => minimumVersions[name].label;

export const getSystemLabel = ({ name, version }: PhoneSystem): string =>
  name === 'ios' ? `iOS ${version}` : (versionLabels.android[version] ?? `Android (${version})`);

/** Whether the app no longer supports the phone's system version. The app can still run until the deadline. */
export const shouldShowWarning = ({ name, version }: PhoneSystem): boolean => version < minimumVersions[name].version;

/**
 * Whether the deadline for the phone's system version has passed, so that the app no longer runs on this phone. `time`
 * is the current time by default.
 */
export function shouldBlockAppDueToDeadline(time?: string | null, { name, version } = thisPhone): boolean {
  const deadline = deadlines[name].find(({ belowVersion }) => version < belowVersion);
  if (!deadline) return false;
  const startDateOnPhone = dayjs(deadline.startDate);
  const startDateInUTC = toInstant(startDateOnPhone);
  // `startOf` rounds down to midnight UTC. In the Philippines, the block thus begins at 8:00 on the day before.
  const blockStart = startDateInUTC.startOf('day');
  return !toInstant(time ?? undefined).isBefore(blockStart);
}
