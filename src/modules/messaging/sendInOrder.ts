import { wait } from '@/core/waits';

/** For each channel, a promise that resolves when the next message can be sent. */
const readyPromises = new Map<string, Promise<unknown>>();

type Delays = {
  /** The minimum time between showing the message and sending it. */
  delayMs: number;
  /** After this time, the next message is sent even if this message is still in flight. */
  maxBlockingMs: number;
};

/** Sends a message after a short delay, and after the previous message of the channel has been sent or has failed. */
export function sendInOrder<Result>(
  channel: string,
  { delayMs, maxBlockingMs }: Delays,
  send: () => Promise<Result> | Result,
): Promise<Result> {
  const readyPromise = Promise.all([readyPromises.get(channel), wait(delayMs)]);
  const result = readyPromise.then(send);
  const settledResult = result.catch(() => {});
  const timeout = readyPromise.then(() => wait(maxBlockingMs));
  readyPromises.set(channel, Promise.race([settledResult, timeout]));
  return result;
}
