import type { Context } from 'hono';

import { parseBody } from '../../requestBody.ts';
import { type LabTest, labTests } from '../../samples/labTests.ts';
import { laboratoryBranches } from '../../samples/partners.ts';
import type { Sandbox } from '../../sandbox.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { type Caller, orderDesk, refused } from './desk.ts';
import { documents } from './documents.ts';
import { type Entry, type Kind, status as states } from './OrderBook.ts';
import { labPrices } from './prices.ts';

const pageLength = 20;

type Booking = { orderData?: Entry[]; selectedBranch?: { branchId?: unknown }; timeOfAppointment?: number };

/** The catalogue of tests, what they cost, and booking them at home or at a branch. */
export function laboratory(sandbox: Sandbox) {
  const { byAccount, byRecord, place } = sandbox.use(orderDesk);
  const { belongsTo, labRequestIn } = sandbox.use(documents);
  const records = sandbox.use(createRecordBook);
  const api = sandbox.host('api').basePath('/api');

  api.get('/homeservicelabs/catalog', (call) => {
    byAccount(call);
    const { name = '', skip, hpeTest } = call.req.query();
    const isOffered = (test: LabTest) => (hpeTest === 'true' ? test.provider !== 'amplify' : test.atHome);
    const found = labTests.filter((test) => isOffered(test) && test.name.toLowerCase().includes(name.toLowerCase()));
    const start = Number(skip) || 0;
    return call.json({ data: found.slice(start, start + pageLength).map(({ atHome, ...test }) => test) });
  });

  api.get('/diagnostics/account/labrequestbreakdown/:id', (call) => {
    const uploadid = call.req.param('id');
    if (!belongsTo(byAccount(call).accountid, uploadid)) return call.json({ result: 0 });
    const data = labRequestIn(uploadid);
    return call.json(data ? { result: 1, data } : { result: -1 });
  });

  const calculate = (atHome: boolean) => async (call: Context) => {
    byAccount(call);
    const { orderData, status } = await parseBody(call);
    if (!Array.isArray(orderData)) return call.json({ result: -3 });
    return call.json({ result: 1, ...labPrices(orderData as Entry[], atHome, Number(status) > states.pending) });
  };
  api.post('/homeservicelabs/account/calculateprice', calculate(true));
  api.post('/diagnostics/account/calculateprice', calculate(false));

  /** The records and the pictures of discount IDs that a booking names are the account's own. */
  const namesOwn = ({ accountid }: Caller, { orderData: patients = [] }: Booking) =>
    patients.every(
      ({ ids = [], prescriptions = [] }) =>
        ids.every((uploadid) => belongsTo(accountid, uploadid)) &&
        prescriptions.every(({ token }) => !token || records.find(token)?.holders.has(accountid)),
    );
  const book = (kind: Kind, caller: Caller, body: Booking) =>
    namesOwn(caller, body) && isBranchOpen(body) ? place(kind, caller, body) : { result: refused.failed };

  api.post('/homeservicelabs/account/orders', async (call) =>
    call.json(book('homeservicelabs', byAccount(call), await parseBody(call))),
  );
  api.post('/diagnostics/orders', async (call) =>
    call.json(book('diagnostics', byRecord(call), await parseBody(call))),
  );
  api.post('/diagnostics/account/orders', async (call) => {
    const body = await parseBody(call);
    return call.json(book(body.ordertype === 'hpexpress' ? 'hpexpress' : 'diagnostics', byAccount(call), body));
  });
}

const hourOf = (time: string) => (Number.parseInt(time, 10) % 12) + (time.endsWith('PM') ? 12 : 0);

/** An express booking lies within the hours of its branch. */
function isBranchOpen({ selectedBranch, timeOfAppointment = 0 }: Booking): boolean {
  if (!selectedBranch?.branchId) return true;
  const branch = laboratoryBranches.find(({ id }) => String(id) === String(selectedBranch.branchId));
  if (!branch?.schedule) return Boolean(branch);
  const wallClock = new Date(timeOfAppointment + 8 * 3_600_000);
  const day = branch.schedule[(wallClock.getUTCDay() + 6) % 7];
  return Boolean(day) && wallClock.getUTCHours() >= hourOf(day.start) && wallClock.getUTCHours() < hourOf(day.end);
}
