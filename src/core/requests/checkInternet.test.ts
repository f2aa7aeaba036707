import { sandbox } from '@test/sandbox';

import { checkInternet } from './checkInternet';

const countRequests = async () => (await sandbox.getRequests('/api/time')).length;

it('sends one request for simultaneous checks, and another one when the last response is old or missing', async () => {
  const dateNow = jest.spyOn(Date, 'now');
  const passTime = (seconds: number) => dateNow.mockReturnValue(Date.now() + seconds * 1000);
  await checkInternet();
  expect(await countRequests()).toBe(0);

  passTime(6);
  await sandbox.addFault({ path: '/api/time', status: 'drop' });
  const outcomes = await Promise.allSettled([checkInternet(), checkInternet()]);
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(await countRequests()).toBe(1);

  await checkInternet();
  passTime(3);
  await checkInternet();
  expect(await countRequests()).toBe(2);
});
