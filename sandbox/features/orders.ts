/*
 * Two sample medicine orders are made for each sample family and served to the signed-in account,
 * as a list or one by one. They are built when the samples are filled, with dates counted back
 * from the sandbox's clock at that moment, and no route here changes them.
 */
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import type { Family } from './samplePatients/family.ts';
import { samplePatients } from './samplePatients/samplePatients.ts';

const day = 86_400_000;
const status = { confirmed: 4, fulfilled: 6 };

/** Medicine and laboratory orders of an account. */
export function orders(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const orders: ReturnType<typeof sampleOrders> = [];
  sandbox.use(samplePatients).fill((family) => orders.push(...sampleOrders(family, sandbox.clock.now())));

  const routes = sandbox.host('api').basePath('/api/medicine/account/orders');
  routes.get('/', (call) => {
    const { id } = sessions.require(call);
    return call.json({ result: 1, orders: orders.filter(({ accountid }) => accountid === id) });
  });
  routes.get('/:order', (call) => {
    const { id } = sessions.require(call);
    // The account must match as well as the id, so another account's order gets the same answer as
    // one that does not exist: a result of 0, and not an error status.
    const order = orders.find(({ accountid, orderid }) => accountid === id && orderid === call.req.param('order'));
    return order ? call.json(order) : call.json({ result: 0 });
  });
}

function sampleOrders({ account }: Family, now: number) {
  // An order numbered 1 for a mobile number ending in 4567 gets the reference TS-14567. Days may
  // be fractions: 0.2 puts the request 4.8 hours back. The details are spread last and would
  // override a common field of the same name.
  const order = (number: number, daysAgo: number, details: object) => ({
    orderid: `order${number}${account.id}`,
    orderrefno: `TS-${number}${account.mobilenumber.slice(-4)}`,
    accountid: account.id,
    daterequested: new Date(now - daysAgo * day).toISOString(),
    firstname: account.firstname,
    middlename: account.middlename,
    lastname: account.lastname,
    mobilenumber: account.mobilenumber,
    address: { roomnumber: '14', street: 'Sampaguita Street', city: 'Quezon City' },
    ...details,
  });
  const medicine = { ordertype: 'medicine', fulfillmentmode: 'delivery', paymenttype: 'cod' };
  return [
    order(1, 0.2, {
      ...medicine,
      partnercode: 'didazedizu2',
      status: status.confirmed,
      amount: 684.5,
      paymentstatus: 'unpaid',
    }),
    order(2, 20, {
      ...medicine,
      partnercode: 'devudor',
      status: status.fulfilled,
      amount: 1250,
      paymentstatus: 'paid',
    }),
  ];
}
