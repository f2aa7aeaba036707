import { installFakeClock } from '@test/clock';

import { sendInOrder } from './sendInOrder';

it('waits for the message before, whatever comes of it, but not for ever and only in the same chat', async () => {
  const clock = installFakeClock();
  const sent: string[] = [];
  const send = (channel: string, name: string, taking: number, fails = false) =>
    sendInOrder(channel, { pause: 500, longest: 10_000 }, async () => {
      sent.push(name);
      await new Promise((resolve) => setTimeout(resolve, taking));
      if (fails) throw new Error('refused');
    }).catch(() => {});

  void send('one', 'refused', 2000, true);
  void send('one', 'large', 60_000);
  void send('other', 'elsewhere', 0);
  await clock.advance(600);
  expect(sent).toEqual(['refused', 'elsewhere']);
  await clock.advance(2000);
  expect(sent).toEqual(['refused', 'elsewhere', 'large']);
  void send('one', 'urgent', 2000);
  await clock.advance(1000);
  void send('one', 'corrected', 0);
  await clock.advance(8800);
  expect(sent).toHaveLength(3);
  await clock.advance(1900);
  expect(sent.slice(3)).toEqual(['urgent']);
  await clock.advance(500);
  expect(sent.slice(3)).toEqual(['urgent', 'corrected']);
});
