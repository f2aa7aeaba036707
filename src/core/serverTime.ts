import { getClockLead } from './clock';
import { toInstant } from './dates/instants';
import { parseResponse } from './requests/parseResponse';
import { _get } from './requests/requests';
import { instant, objectOf, type Schema } from './schemas/schema';
import { Time } from './slices/time';
import { store } from './store/store';

const readable: Schema<string> = (given) => (toInstant(instant(given) ?? '').isValid() ? instant(given) : undefined);
const reply = objectOf({ now: readable });

/** How far the server is ahead of the phone, in milliseconds, as its answer arrives. */
const getDelta = (serverNow: string): number => toInstant(serverNow).valueOf() - Date.now();

/** Asks the server for its time and keeps it. After a failure the last known difference still counts. */
export async function getServerTime(): Promise<{ now: string; delta: number }> {
  try {
    const request = _get('/time', undefined, { timeoutSeconds: 5 });
    const { now } = await parseResponse('SERVER_TIME', request, reply);
    const time = { now, delta: getDelta(now) };
    store.dispatch(Time.updateServerTime({ ...time, lead: getClockLead() }));
    return time;
  } catch (failure) {
    store.dispatch(Time.updateServerTime({ now: null }));
    throw failure;
  }
}

/** Asks for it unless it was told before, however long ago. Without an answer the phone's clock has to do. */
export async function ensureServerTime(): Promise<void> {
  if (store.getState().Time.delta == null) await getServerTime().catch(() => {});
}
