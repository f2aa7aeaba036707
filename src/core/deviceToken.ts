import { hasGoogleServices } from '@/platform/device/device';
import { deletePushToken, getPushPermission, getPushToken } from '@/platform/notifications/push';
import { openStorage } from '@/platform/storage';

import { ObservableValue } from './contextStore';
import { logCrash, logEvent } from './logging/logging';
import { NO_PUSH_TOKEN } from './requests/constants';
import { wait } from './waits';

const attempts = 5;
const pause = 450;
const unknownStatus = -99;
/** In milliseconds. */
const longestWait = 2000;

/** Outlives the app and a sign-out. */
const storage = openStorage('push');
const mark = 'isDeleting';
let deletion: Promise<void> | undefined;

/** The address that the phone has last given; empty before that, and while messages aren't allowed. */
export const currentPushToken = new ObservableValue('');

/**
 * The phone's address for push messages; empty where it can have none. One that is to be let go of is never given:
 * the next account would get the messages of the former one.
 */
export async function getToken(): Promise<string> {
  if (!(await hasGoogleServices())) return '';
  if (storage.get(mark)) await deleteToken();
  return getPushToken();
}

/** The phone's address for push messages, or the fallback where it has none. Never rejects. */
export async function getFirebaseToken(label = '', fallback = ''): Promise<string> {
  let status = unknownStatus;
  try {
    if (!(await hasGoogleServices())) return fallback;
    status = await getPushPermission();
    const token = status > 0 ? await askRepeatedly() : '';
    currentPushToken.set(token);
    if (token) return token;
    reportNoToken(label, status, status > 0 ? 'Attempt Limit Reached' : "App doesn't have permissions");
  } catch (failure) {
    if (status === unknownStatus) reportNoToken(label, status, failure);
    else logCrash('MESSAGING_TOKEN_RETRIEVAL')(failure);
  }
  return fallback;
}

/** The same for what can't wait: after two seconds the last known address, which may be empty. */
export const getFirebaseTokenSoon = (label?: string): Promise<string> =>
  Promise.race([getFirebaseToken(label, NO_PUSH_TOKEN), wait(longestWait).then(() => currentPushToken.value)]);

/**
 * Lets go of the phone's address for push messages, so that the next registration brings a new one. What fails now,
 * for want of a connection perhaps, is made up for before the address is next asked for. Never rejects.
 */
export async function refreshFCMToken(): Promise<void> {
  storage.set(mark, 'true');
  currentPushToken.set('');
  if (await hasGoogleServices()) await deleteToken().catch(logCrash('refreshFCMToken', 'delete token'));
}

/** One at a time, since a second one could hit the new address. */
function deleteToken(): Promise<void> {
  deletion ??= deletePushToken()
    .then(() => storage.remove(mark))
    .finally(() => {
      deletion = undefined;
    });
  return deletion;
}

/** The service may need a moment after the start. */
async function askRepeatedly(): Promise<string> {
  for (let attempt = 1; ; attempt += 1) {
    const token = await getToken();
    if (token || attempt === attempts) return token;
    await wait(pause);
  }
}

function reportNoToken(label: string, status: number, reason: unknown): void {
  const overall = `_${label}__${status}`;
  logEvent('NO_NOTIFICATIONS_PERMISSION')({ reason: `_${status}`, ...(label && { token: `T_${label}`, overall }) });
  const named = label ? [`Token: ${label}`, `Overall: ${overall}`] : [];
  logCrash('MESSAGING_PERMISSION')(reason, [`Reason: ${status}`, ...named]);
}
