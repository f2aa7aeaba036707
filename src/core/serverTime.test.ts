/*
 * Checks that a failed time request rejects, yet leaves the stored clock difference intact.
 */
import { sandbox } from '@test/sandbox';

import { getServerTime } from './serverTime';
import { store } from './store/store';

it('keeps the known difference between the clocks if a response is invalid', async () => {
  await sandbox.moveClock(3_600_000);
  const { delta } = await getServerTime();
  // "soon" is a text but no date, so the response is invalid despite its status 200.
  await sandbox.addFault({ path: '/api/time', status: 200, body: { now: 'soon' } });

  await expect(getServerTime()).rejects.toMatchObject({ _message: 'BAD_RESPONSE' });
  expect(store.getState().Time).toMatchObject({ now: null, delta });
});
