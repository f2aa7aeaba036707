import { wait } from '@/core/waits';

/** In milliseconds. An urgent word isn't held up by a large file for longer. */
const longestWait = 10_000;

/** By channel: settled once the next message may go out. */
const turns = new Map<string, Promise<unknown>>();

/**
 * Sends a message after a pause, and once the one before it has arrived or failed, or has been on its way for long: the
 * other side reads them in the order in which they were written.
 */
export function inOrder<Done>(channel: string, pause: number, send: () => Promise<Done> | Done): Promise<Done> {
  const start = Promise.all([turns.get(channel), wait(pause)]);
  const sending = start.then(send);
  turns.set(channel, Promise.race([sending.catch(() => {}), start.then(() => wait(longestWait))]));
  return sending;
}
