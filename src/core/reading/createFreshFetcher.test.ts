import { createFreshFetcher } from './createFreshFetcher';

it('repeats a fetch if the data was written before the response arrived', async () => {
  const walletFetcher = createFreshFetcher();
  const responses = ['old balance', 'new balance'];
  const balance = walletFetcher.fetchFresh(async () => responses.shift());
  walletFetcher.repeatPendingFetches();
  await expect(balance).resolves.toBe('new balance');
});

it('repeats a fetch, even a failed one, if a newer fetch has finished before it', async () => {
  const accountFetcher = createFreshFetcher({ repeatsOlderFetches: true });
  const firstResponse = Promise.withResolvers<string>();
  const fetchAccount = jest.fn(async () => 'repeated response').mockReturnValueOnce(firstResponse.promise);
  const olderFetch = accountFetcher.fetchFresh(fetchAccount);
  await accountFetcher.fetchFresh(async () => 'newer response');
  firstResponse.reject(new Error('Timed out'));
  await expect(olderFetch).resolves.toBe('repeated response');
});
