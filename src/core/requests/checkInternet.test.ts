import { control } from '@test/control';

import { checkInternet } from './checkInternet';

const questions = async () => (await control.calls('/api/time')).length;

it('asks once for all who want to know, and again when the answer is old or was none', async () => {
  const now = jest.spyOn(Date, 'now');
  const later = (seconds: number) => now.mockReturnValue(Date.now() + seconds * 1000);
  await checkInternet();
  expect(await questions()).toBe(0);

  later(6);
  await control.fault({ path: '/api/time', status: 'drop' });
  const outcomes = await Promise.allSettled([checkInternet(), checkInternet()]);
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(await questions()).toBe(1);

  await checkInternet();
  later(3);
  await checkInternet();
  expect(await questions()).toBe(2);
});
