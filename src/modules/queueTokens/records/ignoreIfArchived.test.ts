import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import type { TokenObject } from '@/core/tokenObject';
import { getStaleTasks, runTasks } from '@/modules/appointments/provider/refreshTasks';
import { getAllReceivedFilesBatched } from '@/modules/files/service';
import { getCombinedMessagesBatched } from '@/modules/messaging/service';

async function hasAppointmentsFailure(patientRecord: TokenObject) {
  const options = { signal: new AbortController().signal, isBackground: true, successTimes: new Map() };
  const tasks = getStaleTasks([patientRecord], options.successTimes, { force: true });
  const { failure } = await runTasks(tasks, options);
  return failure !== undefined;
}

const hasMessagesFailure = async (patientRecord: TokenObject) =>
  (await getCombinedMessagesBatched([patientRecord])).length > 0;

const hasFilesFailure = async (patientRecord: TokenObject) =>
  (await getAllReceivedFilesBatched([patientRecord])).length > 0;

it.each([
  ['appointments', '/api/appointments/requests', hasAppointmentsFailure],
  ['messages', '/api/messages/combined', hasMessagesFailure],
  ['files', '/api/messages/session/files', hasFilesFailure],
])('ignores a rejection for the %s of a record that was just archived', async (_, path, hasFailure) => {
  const { own: archivedRecord, daughters: currentRecord } = (await signIn()).records;
  await sandbox.post(`/records/${archivedRecord.token}`, { merged: true });
  const hasFailureAfter = async (patientRecord: TokenObject, fault: object) => {
    await sandbox.addFault({ path, times: 99, ...fault });
    const hasFailed = await hasFailure(patientRecord);
    await sandbox.delete('/faults');
    return hasFailed;
  };
  const rejection = { status: 200, body: { result: -9 } };
  const outage = { status: 500 };
  expect(await hasFailureAfter(archivedRecord, rejection)).toBe(false);
  expect(await hasFailureAfter(archivedRecord, outage)).toBe(true);
  expect(await hasFailureAfter(currentRecord, rejection)).toBe(true);
});
