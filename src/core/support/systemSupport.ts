import dayjs from 'dayjs';

import { toInstant } from '@/core/dates/instants';
import { systemName, systemVersion } from '@/platform/device/device';

/** A phone's system: the API level on Android, the version with one decimal on iOS. */
export type PhoneSystem = { name: 'android' | 'ios'; version: number };

const minimum = {
  android: { version: 26, label: 'Android 8.0 - Oreo (26)' },
  ios: { version: 15.1, label: 'iOS 15.1' },
};

/** From which day on the app refuses to run below a version. The first one that fits counts. */
const deadlines = {
  android: [
    { below: 21, from: '2022-11-13' },
    { below: 23, from: '2023-07-02' },
    { below: 26, from: '2025-09-29' },
  ],
  ios: [
    { below: 12.4, from: '2022-11-13' },
    { below: 15.1, from: '2025-09-29' },
  ],
};

/** What people call the versions of a system. */
const HRDefinitions: { android: Record<number, string> } = {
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

const getMajorOSVersion = (): number => Number.parseFloat(systemVersion);

export const thisPhone: PhoneSystem = { name: systemName, version: getMajorOSVersion() };

export const minimumLabel = ({ name }: PhoneSystem): string => minimum[name].label;

export const systemLabel = ({ name, version }: PhoneSystem): string =>
  name === 'ios' ? `iOS ${version}` : (HRDefinitions.android[version] ?? `Android (${version})`);

/** Whether the app no longer supports the system, though it may still run. */
export const shouldShowWarning = ({ name, version }: PhoneSystem): boolean => version < minimum[name].version;

/** Whether the app refuses to run on the system by this time; the phone's own clock counts where none is given. */
export function shouldBlockAppDueToDeadline(time?: string | null, { name, version } = thisPhone): boolean {
  const deadline = deadlines[name].find(({ below }) => version < below);
  if (!deadline) return false;
  // The day begins by the phone's own zone, so east of Greenwich the block starts some hours early.
  const start = toInstant(dayjs(deadline.from)).startOf('day');
  return !toInstant(time ?? undefined).isBefore(start);
}
