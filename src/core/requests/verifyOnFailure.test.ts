import { verifyOnFailure } from './verifyOnFailure';

const outage = { config: {}, status: 502 };
const refusal = { config: {}, status: 400 };

it('finds what a slow back end has done only after it was sent again', async () => {
  const send = jest.fn().mockRejectedValueOnce(outage).mockRejectedValueOnce(refusal);
  const look = jest.fn().mockResolvedValueOnce(undefined).mockResolvedValueOnce('removed');
  await expect(verifyOnFailure(send, look)).resolves.toBe('removed');
  expect(send).toHaveBeenCalledTimes(2);
});
