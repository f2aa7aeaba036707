import { hasGoogleServices } from '@/platform/device/device';
import { deletePushToken, getPushPermission, getPushToken } from '@/platform/notifications/push';
import { openStorage } from '@/platform/storage';

import { ObservableValue } from './contextStore';
import { logCrash, logEvent } from './logging/logging';
import { NO_PUSH_TOKEN } from './requests/constants';
import { wait } from './waits';

/*
 * The back end sends push notifications to a phone by its push token. When the patient signs out, the token has to be
 * deleted: otherwise the next account on this phone would get the notifications of the previous one.
 */

const maxTokenAttempts = 5;
const retryDelayMs = 450;
const maxTokenWaitMs = 2000;
/** Logged as the permission if an error occurs before the permission is known. */
const unknownPermission = -99;

const pushStorage = openStorage('push');
/** The storage contains this key until the old push token is deleted, even if the app restarts before that. */
const mustDeleteTokenKey = 'isDeleting';
let currentDeletion: Promise<void> | undefined;

/** The latest push token. Empty if there is none yet, or if the patient doesn't allow notifications. */
export const currentPushToken = new ObservableValue('');

/** Returns the push token, or '' if the phone can't have one. If a deletion is pending, deletes the old token first. */
export async function getToken(): Promise<string> {
  if (!(await hasGoogleServices())) return '';
  if (pushStorage.get(mustDeleteTokenKey)) await deleteToken();
  return getPushToken();
}

/**
 * Returns the push token, or the fallback if the phone has none. Never rejects. `reportLabel` is added to error
 * reports.
 */
export async function getFirebaseToken(reportLabel = '', fallback = ''): Promise<string> {
  let permission: number;
  try {
    if (!(await hasGoogleServices())) return fallback;
    permission = await getPushPermission();
  } catch (error) {
    reportMissingToken(reportLabel, unknownPermission, error);
    return fallback;
  }

  const hasPermission = permission > 0;
  try {
    const token = hasPermission ? await getTokenWithRetries() : '';
    currentPushToken.set(token);
    if (token) return token;
    const reason = hasPermission ? 'Attempt Limit Reached' : "App doesn't have permissions";
    reportMissingToken(reportLabel, permission, reason);
  } catch (error) {
    logCrash('MESSAGING_TOKEN_RETRIEVAL')(error);
  }
  return fallback;
}

/**
 * Like `getFirebaseToken`, but takes at most two seconds. On a timeout, returns the latest token, which may be empty.
 */
export function getFirebaseTokenWithTimeout(label?: string): Promise<string> {
  const token = getFirebaseToken(label, NO_PUSH_TOKEN);
  const latestToken = wait(maxTokenWaitMs).then(() => currentPushToken.value);
  return Promise.race([token, latestToken]);
}

/**
 * Deletes the push token, so that the next account gets a new one. If this fails, `getToken` tries the deletion again.
 * Never rejects.
 */
export async function refreshFCMToken(): Promise<void> {
  pushStorage.set(mustDeleteTokenKey, 'true');
  currentPushToken.set('');
  if (await hasGoogleServices()) await deleteToken().catch(logCrash('refreshFCMToken', 'delete token'));
}

/** If a deletion is already running, returns its promise. A second deletion could delete the app's new token. */
function deleteToken(): Promise<void> {
  currentDeletion ??= deletePushToken()
    .then(() => pushStorage.remove(mustDeleteTokenKey))
    .finally(() => {
      currentDeletion = undefined;
    });
  return currentDeletion;
}

/** Tries several times, because the push service may not have a token yet when the app has just started. */
async function getTokenWithRetries(): Promise<string> {
  for (let attempt = 1; ; attempt += 1) {
    const token = await getToken();
    if (token || attempt === maxTokenAttempts) return token;
    await wait(retryDelayMs);
  }
}

function reportMissingToken(label: string, permission: number, reason: unknown): void {
  const overall = `_${label}__${permission}`;
  const labelParameters = label ? { token: `T_${label}`, overall } : undefined;
  logEvent('NO_NOTIFICATIONS_PERMISSION')({ reason: `_${permission}`, ...labelParameters });
  const labelLines = label ? [`Token: ${label}`, `Overall: ${overall}`] : [];
  logCrash('MESSAGING_PERMISSION')(reason, [`Reason: ${permission}`, ...labelLines]);
}
