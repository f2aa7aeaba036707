import type { Context } from 'hono';

import type { PointItem } from '@/modules/wallet/schemas';

import { day, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { files } from '../files/files.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { rewards } from './samples.ts';
import { wallet } from './wallet.ts';

type Item = Required<PointItem>;

const pesosAPoint = 10;

/** Points that purchases at partner pharmacies earn, and the rewards that they buy. */
export function loyalty(sandbox: Sandbox) {
  const { sessions, book } = sandbox.use(accounts);
  const { store, sign } = sandbox.use(files);
  const { give } = sandbox.use(wallet);
  const random = new SeededRandom('loyalty');
  const ledgers = new Map<string, { items: Item[]; spent: number }>();

  const ledgerOf = (accountid: string) => {
    const ledger = ledgers.get(accountid) ?? { items: [], spent: 0 };
    ledgers.set(accountid, ledger);
    return ledger;
  };
  const earn = (accountid: string, pesos: number, status: Item['status'] = 'pending', daysAgo = 0) => {
    const item: Item = {
      id: random.id(),
      status,
      pointsearned: Math.floor(pesos / pesosAPoint),
      transactionamount: pesos,
      fulfillmentdate: toISO(sandbox.clock.now() - daysAgo * day),
      partnercode: 'exact',
      branchcode: 'banawe',
      prescriptioncode: random.id(8).toUpperCase(),
    };
    ledgerOf(accountid).items.unshift(item);
    return item;
  };
  sandbox.use(samplePatients).fill(({ account }) => {
    earn(account.id, 1250, 'claimed', 50);
    earn(account.id, 1255.5, 'claimed', 20);
    earn(account.id, 480, 'pending', 6);
    earn(account.id, 725.75, 'pending', 2);
  });

  const itemsOf = (call: Context, wanted?: string) =>
    ledgerOf(sessions.require(call).id).items.filter(({ status }) => !wanted || status === wanted);
  const sumOf = (items: Item[]) => items.reduce((sum, { pointsearned }) => sum + pointsearned, 0);
  const balanceOf = (call: Context) => sumOf(itemsOf(call, 'claimed')) - ledgerOf(sessions.require(call).id).spent;
  const answer = (call: Context, data?: object) => call.json({ result: 1, data });

  const api = sandbox.host('api').basePath('/api');
  api.get('/wallet/account', (call) => answer(call, { loyaltypoints: balanceOf(call) }));

  const points = api.basePath('/wallet/loyaltypoints');
  points.get('/', (call) => answer(call, itemsOf(call, call.req.query('status'))));
  points.get('/unclaimed', (call) => answer(call, itemsOf(call, 'pending')));
  points.post('/claim/:id', (call) => {
    const wanted = call.req.param('id');
    const transactions = itemsOf(call, 'pending').filter(({ id }) => wanted === 'all' || id === wanted);
    if (!transactions.length) return call.json({ result: 0 });
    for (const item of transactions) item.status = 'claimed';
    return answer(call, { pointsearned: sumOf(transactions), transactions });
  });
  points.get('/catalog', (call) => {
    sessions.require(call);
    const catalogue = rewards.map(({ pesos, ...reward }) => ({ ...reward, description: `₱${pesos} off one bill` }));
    return answer(call, catalogue);
  });
  points.post('/redeem', async (call) => {
    const { id } = sessions.require(call);
    const { code } = await parseTexts(call, 'code');
    const reward = rewards.find((known) => known.code === code);
    if (!reward || reward.points > balanceOf(call)) return call.json({ result: 0 });
    ledgerOf(id).spent += reward.points;
    give(id, { name: reward.title, type: 'gc', fixed: reward.pesos });
    return answer(call, { loyaltypoints: balanceOf(call) });
  });

  // With "api" twice in its address.
  api.get('/api/wallet/loyaltypoints/prescription/:code', (call) => {
    const isOwn = itemsOf(call).some(({ prescriptioncode }) => prescriptioncode === call.req.param('code'));
    if (!isOwn) return call.json({ result: 0 });
    const { id, firstname, lastname } = sessions.require(call);
    const people = { patient: { firstname, lastname }, doctor: findDoctor('rvillare') };
    const file = store.addSample('prescription.pdf', { accountid: id }, people);
    return answer(call, { signedurl: sign(file) });
  });

  sandbox.control.post(
    '/wallets/:account/points',
    'A purchase over so many `pesos` earns points to claim.',
    async (call) => {
      const { pesos } = await parseBody(call);
      const account = book.find(call.req.param('account'));
      if (!account) throw httpError(404, 'There is no such account.');
      if (typeof pesos !== 'number' || pesos <= 0) throw httpError(400, 'The pesos must be a number above 0.');
      return call.json(earn(account.id, pesos));
    },
  );
  sandbox.control.section('Loyalty points', ({ account }) => [
    {
      text: 'A purchase at a partner pharmacy',
      buttons: [{ label: 'Earn points', post: `/wallets/${account.id}/points`, fields: { pesos: 850 } }],
    },
  ]);
}
