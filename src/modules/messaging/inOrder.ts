import { wait } from '@/core/waits';

/** In milliseconds. An urgent word isn't held up by a large file for longer. */
const longestWait = 10_000;

/** By channel, how its newest message fares. */
const newest = new Map<string, Promise<unknown>>();

/**
 * Sends a message after a pause, and once the one before it has arrived or failed: the other side reads them in the
 * order in which they were written.
 */
export function inOrder<Done>(channel: string, pause: number, send: () => Promise<Done> | Done): Promise<Done> {
  const turn = Promise.race([newest.get(channel), wait(longestWait)]);
  const sending = Promise.all([turn, wait(pause)]).then(send);
  newest.set(
    channel,
    sending.catch(() => {}),
  );
  return sending;
}
