import type { Context } from 'hono';

import { fieldsOf } from '../../fields.ts';
import { type LabTest, labTests } from '../../samples/labTests.ts';
import type { Sandbox } from '../../sandbox.ts';
import { orderDesk } from './desk.ts';
import { documents } from './documents.ts';
import type { Entry } from './OrderBook.ts';
import { labPrices } from './prices.ts';

const pageLength = 20;

/** The catalogue of tests, what they cost, and booking them at home or at a branch. */
export function laboratory(sandbox: Sandbox) {
  const { byAccount, byRecord, place } = sandbox.use(orderDesk);
  const { belongsTo, labRequestIn } = sandbox.use(documents);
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
    const { orderData } = await fieldsOf(call);
    return call.json(
      Array.isArray(orderData) ? { result: 1, ...labPrices(orderData as Entry[], atHome) } : { result: -3 },
    );
  };
  api.post('/homeservicelabs/account/calculateprice', calculate(true));
  api.post('/diagnostics/account/calculateprice', calculate(false));

  api.post('/homeservicelabs/account/orders', async (call) =>
    call.json(place('homeservicelabs', byAccount(call), await fieldsOf(call))),
  );
  api.post('/diagnostics/orders', async (call) =>
    call.json(place('diagnostics', byRecord(call), await fieldsOf(call))),
  );
  api.post('/diagnostics/account/orders', async (call) => {
    const body = await fieldsOf(call);
    return call.json(place(body.ordertype === 'hpexpress' ? 'hpexpress' : 'diagnostics', byAccount(call), body));
  });
}
