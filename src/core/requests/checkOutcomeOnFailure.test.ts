import { checkOutcomeOnFailure } from './checkOutcomeOnFailure';

const outage = { config: {}, status: 502 };
const rejection = { config: {}, status: 400 };

it('resolves if a slow back end rejects the second attempt because it has saved the first one', async () => {
  const send = jest.fn().mockRejectedValueOnce(outage).mockRejectedValueOnce(rejection);
  const findWritten = jest.fn().mockResolvedValueOnce(undefined).mockResolvedValueOnce('removed');
  await expect(checkOutcomeOnFailure(send, findWritten)).resolves.toBe('removed');
  expect(send).toHaveBeenCalledTimes(2);
});
