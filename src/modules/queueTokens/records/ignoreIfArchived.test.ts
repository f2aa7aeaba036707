import { control } from '@test/control';
import { signIn } from '@test/signIn';

import type { TokenObject } from '@/core/tokenObject';
import { getStaleTasks, runTasks } from '@/modules/appointments/provider/refreshAll';
import { getAllReceivedFilesBatched } from '@/modules/files/service';
import { getCombinedMessagesBatched } from '@/modules/messaging/service';

async function lacksAppointments(record: TokenObject) {
  const options = { signal: new AbortController().signal, isBackground: true, successTimes: new Map() };
  const tasks = getStaleTasks([record], options.successTimes, { force: true });
  const { failure } = await runTasks(tasks, options);
  return failure !== undefined;
}

it.each([
  ['appointments', '/api/appointments/requests', lacksAppointments],
  [
    'messages',
    '/api/messages/combined',
    async (record: TokenObject) => (await getCombinedMessagesBatched([record])).length > 0,
  ],
  [
    'files',
    '/api/messages/session/files',
    async (record: TokenObject) => (await getAllReceivedFilesBatched([record])).length > 0,
  ],
])('misses no %s that are refused of a record which the clinic has just archived', async (_, path, lacksAny) => {
  const { own, daughters } = (await signIn()).records;
  await control.post(`/records/${own.token}`, { merged: true });
  const lacksAfter = async (record: TokenObject, fault: object) => {
    await control.fault({ path, times: 99, ...fault });
    const isLacking = await lacksAny(record);
    await control.delete('/faults');
    return isLacking;
  };
  const refusal = { status: 200, body: { result: -9 } };
  expect([
    await lacksAfter(own, refusal),
    await lacksAfter(own, { status: 500 }),
    await lacksAfter(daughters, refusal),
  ]).toEqual([false, true, true]);
});
