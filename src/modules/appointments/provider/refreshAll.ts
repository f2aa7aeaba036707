import { appConfig } from '@/core/config';
import { instantText } from '@/core/dates/instants';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { fewAtOnce } from '@/core/reading/fewAtOnce';
import { isWorthAsking } from '@/core/requests/checkInternet';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { isOutage } from '@/core/requests/RequestFailure';
import type { TokenObject } from '@/core/tokenObject';
import { getAllActiveSessions } from '@/modules/calls/CallService';

import { getAllInvites } from '../invites';
import { getAppointmentRequests, listKinds, refreshList } from '../lists';
import { storeNow } from '../storeLists';

/** In seconds. What came in less long ago is asked for only by force. */
const freshFor = 15;
const atOnce = 8;

export type Task = { id: string; run: () => Promise<unknown> };

type Run = {
  signal: AbortSignal;
  /** One that follows a failure isn't repeated at once: the next comes by itself. */
  isQuiet: boolean;
  /** When each task last succeeded, in UTC; kept up to date. */
  times: Map<string, string>;
};

/** All there is to ask for, less what has just come in. */
export const dueTasks = (records: TokenObject[], { times }: Run, force: boolean): Task[] =>
  tasksFor(records).filter(({ id }) => force || utc_isOverXSeconds(times.get(id), freshFor));

/**
 * Fetches into the store. What fails in an open refresh gets a second chance; the result tells why something is still
 * missing after that, and what of it may come later. Never rejects.
 */
export async function runTasks(tasks: Task[], run: Run) {
  if (!(await isWorthAsking(tasks))) return { failure: {}, left: tasks };
  const first = await attempt(tasks, atOnce, run);
  const { failure, missing } =
    first.isOffline || run.isQuiet ? first : await attempt([...first.missing.keys()], 1, run);
  storeNow();
  return { failure, left: [...missing].filter(([, cause]) => isOutage(cause)).map(([task]) => task) };
}

/** Today's appointments and the coming ones of all records stand before their requests. */
function tasksFor(records: TokenObject[]): Task[] {
  const newest = records.slice(-appConfig.tokenLimit).reverse();
  return [
    { id: 'getAllActiveSessions', run: getAllActiveSessions },
    { id: 'getAllInvites', run: getAllInvites },
    { id: 'getAppointmentRequests', run: getAppointmentRequests },
    ...listKinds.flatMap((kind) =>
      newest.map((record) => ({
        id: `Appointments-${record.token}_${kind}`,
        run: () => refreshList(record, kind),
      })),
    ),
  ];
}

/** Ends early once so many in a row got no answer at all: without a connection each would take its ten seconds. */
async function attempt(tasks: Task[], width: number, { signal, times }: Run) {
  const missing = new Map<Task, unknown>(tasks.map((task) => [task, undefined]));
  const patience = Math.min(width, tasks.length);
  let unanswered = 0;
  let failure: Partial<RequestFailure> | undefined;

  const run = async (task: Task) => {
    if (signal.aborted || unanswered >= patience) return;
    try {
      await task.run();
      times.set(task.id, instantText());
      missing.delete(task);
      unanswered = 0;
    } catch (cause) {
      missing.set(task, cause);
      failure = (cause ?? {}) as Partial<RequestFailure>;
      unanswered = failure.status ? 0 : unanswered + 1;
    }
  };
  await fewAtOnce(tasks, run, width);
  return { missing, failure, isOffline: missing.size > 0 && unanswered >= patience };
}
