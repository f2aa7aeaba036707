import { createReadGuard } from './createReadGuard';

it('repeats a read if the data was written before the response arrived', async () => {
  const walletGuard = createReadGuard();
  const responses = ['old balance', 'new balance'];
  const balance = walletGuard.read(async () => responses.shift());
  walletGuard.invalidate();
  await expect(balance).resolves.toBe('new balance');
});

it('repeats a read, even a failed one, if a newer read has finished before it', async () => {
  const accountGuard = createReadGuard({ latestWins: true });
  const firstResponse = Promise.withResolvers<string>();
  const fetchAccount = jest.fn(async () => 'repeated response').mockReturnValueOnce(firstResponse.promise);
  const olderRead = accountGuard.read(fetchAccount);
  await accountGuard.read(async () => 'newer response');
  firstResponse.reject(new Error('Timed out'));
  await expect(olderRead).resolves.toBe('repeated response');
});
