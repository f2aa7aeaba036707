import { appConfig } from '@/core/config';
import { instantText } from '@/core/dates/instants';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { inTurns } from '@/core/inTurns';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import type { TokenObject } from '@/core/tokenObject';
import { getAllActiveSessions } from '@/modules/calls/service';

import { getAllInvites } from '../invites';
import { fetchList, fetchNewRequests, listKinds } from '../lists';
import { storeNow, storeSoon } from '../storeLists';

/** In seconds. What came in less long ago is asked for only by force. */
const freshFor = 15;
const atOnce = 8;

type Task = { id: string; run: () => Promise<unknown> };

type Run = {
  force: boolean;
  signal: AbortSignal;
  /** When each task last succeeded, in UTC; kept up to date. */
  times: Map<string, string>;
};

/**
 * Fetches all about the account's appointments into the store. What fails gets a second chance; the result tells why
 * something is still missing after that. Never rejects.
 */
export async function refreshAll(records: TokenObject[], run: Run): Promise<Partial<RequestFailure> | undefined> {
  const due = tasksFor(records).filter(({ id }) => run.force || utc_isOverXSeconds(run.times.get(id), freshFor));
  const first = await attempt(due, atOnce, run);
  const { failure } = first.isOffline ? first : await attempt(first.left, 1, run);
  storeNow();
  return failure;
}

/** Today's appointments and the coming ones of all records stand before their requests. */
function tasksFor(records: TokenObject[]): Task[] {
  const newest = records.slice(-appConfig.tokenLimit).reverse();
  return [
    { id: 'getAllActiveSessions', run: fetchSessions },
    { id: 'getAllInvites', run: getAllInvites },
    { id: 'getAppointmentRequests', run: fetchNewRequests },
    ...listKinds.flatMap((kind) =>
      newest.map((record) => ({
        id: `Appointments-${record.token}_${kind}`,
        run: async () => storeSoon(record.token, await fetchList(record, kind)),
      })),
    ),
  ];
}

const fetchSessions = () =>
  new Promise<unknown>((resolve, reject) =>
    getAllActiveSessions({ success: resolve, catch: reject, any: () => resolve(undefined) }),
  );

/** Ends early once so many in a row got no answer at all: without a connection each would take its ten seconds. */
async function attempt(tasks: Task[], width: number, { signal, times }: Run) {
  const left = new Set(tasks);
  const patience = Math.min(width, tasks.length);
  let unanswered = 0;
  let failure: Partial<RequestFailure> | undefined;

  const run = async (task: Task) => {
    if (signal.aborted || unanswered >= patience) return;
    try {
      await task.run();
      times.set(task.id, instantText());
      left.delete(task);
      unanswered = 0;
    } catch (cause) {
      failure = (cause ?? {}) as Partial<RequestFailure>;
      unanswered = failure.status ? 0 : unanswered + 1;
    }
  };
  await inTurns(tasks, run, width);
  return { left: [...left], failure, isOffline: left.size > 0 && unanswered >= patience };
}
