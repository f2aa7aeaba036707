import { createReadGuard } from './createReadGuard';

it('asks anew where something was changed before the answer came', async () => {
  const wallet = createReadGuard();
  const answers = ['before the change', 'with it'];
  const reading = wallet.read(async () => answers.shift());
  wallet.invalidate();
  await expect(reading).resolves.toBe('with it');
});

it('asks anew for what a newer answer has overtaken, also where it was lost', async () => {
  const account = createReadGuard({ latestWins: true });
  const lost = Promise.withResolvers<string>();
  const ask = jest.fn(async () => 'now').mockReturnValueOnce(lost.promise);
  const older = account.read(ask);
  await account.read(async () => 'newer');
  lost.reject(new Error('Timed out'));
  await expect(older).resolves.toBe('now');
});
