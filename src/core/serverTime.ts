import { getAppStartTime } from './clock';
import { toInstant } from './dates/instants';
import { parseResponse } from './requests/parseResponse';
import { _get } from './requests/requests';
import { objectOf, instant as parseInstant, type Schema } from './schemas/schema';
import { Time } from './slices/time';
import { store } from './store/store';

const validDateSchema: Schema<string> = (input) => {
  const date = parseInstant(input);
  return toInstant(date ?? '').isValid() ? date : undefined;
};
const timeResponseSchema = objectOf({ now: validDateSchema });

/** How far the server's clock is ahead of the phone's clock, in milliseconds. Call this when the response arrives. */
const calculateServerClockOffset = (serverTime: string): number => toInstant(serverTime).valueOf() - Date.now();

/**
 * Fetches the server's time and saves it in the store. If this fails, the store keeps the last known difference between
 * the server's clock and the phone's clock.
 */
export async function getServerTime(): Promise<{ now: string; delta: number }> {
  try {
    const request = _get('/time', undefined, { timeoutSeconds: 5 });
    const { now } = await parseResponse('SERVER_TIME', request, timeResponseSchema);
    const serverTime = { now, delta: calculateServerClockOffset(now) };
    // `isServerTimeKnown` uses `appStartTime` to notice later changes of the phone's clock.
    store.dispatch(Time.updateServerTime({ ...serverTime, appStartTime: getAppStartTime() }));
    return serverTime;
  } catch (error) {
    store.dispatch(Time.updateServerTime({ now: null }));
    throw error;
  }
}

/**
 * Fetches the server's time if the store doesn't have it yet. Never rejects: without a response, the app uses the
 * phone's clock.
 */
export async function ensureServerTime(): Promise<void> {
  if (store.getState().Time.delta == null) await getServerTime().catch(() => {});
}
