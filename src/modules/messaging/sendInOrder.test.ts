import { installFakeClock } from '@test/clock';

import { sendInOrder } from './sendInOrder';

it('waits for a limited time until the previous message of the same chat was sent or has failed', async () => {
  const clock = installFakeClock();
  const startedMessages: string[] = [];
  const send = (channel: string, name: string, { durationMs = 0, shouldFail = false }) =>
    sendInOrder(channel, { delayMs: 500, maxBlockingMs: 10_000 }, async () => {
      startedMessages.push(name);
      await new Promise((resolve) => setTimeout(resolve, durationMs));
      if (shouldFail) throw new Error('rejected');
    }).catch(() => {});

  void send('chat 1', 'rejected', { durationMs: 2000, shouldFail: true });
  void send('chat 1', 'large', { durationMs: 60_000 });
  void send('chat 2', 'in another chat', {});
  await clock.advance(600);
  expect(startedMessages).toEqual(['rejected', 'in another chat']);
  await clock.advance(2000);
  expect(startedMessages).toEqual(['rejected', 'in another chat', 'large']);
  void send('chat 1', 'urgent', { durationMs: 2000 });
  await clock.advance(1000);
  void send('chat 1', 'correction', {});
  await clock.advance(8800);
  expect(startedMessages).toHaveLength(3);
  await clock.advance(1900);
  expect(startedMessages.slice(3)).toEqual(['urgent']);
  await clock.advance(500);
  expect(startedMessages.slice(3)).toEqual(['urgent', 'correction']);
});
