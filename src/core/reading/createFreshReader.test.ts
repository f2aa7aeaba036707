import { createFreshReader } from './createFreshReader';

it('repeats a read if the data was written before the response arrived', async () => {
  const walletReader = createFreshReader();
  const responses = ['old balance', 'new balance'];
  const balance = walletReader.read(async () => responses.shift());
  walletReader.repeatPendingReads();
  await expect(balance).resolves.toBe('new balance');
});

it('repeats a read, even a failed one, if a newer read has finished before it', async () => {
  const accountReader = createFreshReader({ latestWins: true });
  const firstResponse = Promise.withResolvers<string>();
  const fetchAccount = jest.fn(async () => 'repeated response').mockReturnValueOnce(firstResponse.promise);
  const olderRead = accountReader.read(fetchAccount);
  await accountReader.read(async () => 'newer response');
  firstResponse.reject(new Error('Timed out'));
  await expect(olderRead).resolves.toBe('repeated response');
});
