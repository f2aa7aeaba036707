import { wait } from '@/core/waits';

/** By channel: settled once the next message may go out. */
const turns = new Map<string, Promise<unknown>>();

/** In milliseconds: from showing a message to sending it, and from there until the next one goes out in any case. */
type Times = { pause: number; longest: number };

/**
 * Sends a message after a pause, and once the one before it has arrived or failed, or has been on its way for long: the
 * other side reads them in the order in which they were written.
 */
export function sendInOrder<Done>(channel: string, times: Times, send: () => Promise<Done> | Done): Promise<Done> {
  const start = Promise.all([turns.get(channel), wait(times.pause)]);
  const sending = start.then(send);
  turns.set(channel, Promise.race([sending.catch(() => {}), start.then(() => wait(times.longest))]));
  return sending;
}
