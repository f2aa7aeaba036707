/*
 * Keeps an in-memory ledger of pharmacy purchases and spent points for each account, and serves it
 * to the app. A purchase counts towards the balance once its status is "claimed", and it stays in
 * the ledger afterwards. The balance isn't stored: it is the sum of the claimed points minus
 * `spentPoints`. Redeeming a reward raises `spentPoints` and puts a gift card in the wallet
 * through `addVoucher`. Sample families and the control endpoint both add purchases through
 * `addPurchase`.
 */
import type { Context } from 'hono';

import type { PointItem } from '@/modules/wallet/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { fileFeature } from '../files/files.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { rewards } from './samples.ts';
import { walletFeature } from './wallet.ts';

/** A purchase at a partner pharmacy. The patient has to claim the points of each purchase. */
type Purchase = Required<PointItem>;
type NewPurchase = { pesos: number; status?: Purchase['status']; daysAgo?: number };
type PointsAccount = { purchases: Purchase[]; spentPoints: number };

const pesosPerPoint = 10;
const rejectedResponse = { result: 0 };

const addUpPoints = (purchases: Purchase[]) => purchases.reduce((sum, { pointsearned }) => sum + pointsearned, 0);

/** Adds the endpoints for loyalty points. Patients earn points at partner pharmacies and spend them on rewards. */
export function loyaltyFeature(sandbox: Sandbox) {
  const { sessions, accountStore } = sandbox.getFeature(accountFeature);
  const { fileStore, createSignedURL } = sandbox.getFeature(fileFeature);
  const { addVoucher } = sandbox.getFeature(walletFeature);
  const random = new SeededRandom('loyalty');
  const pointsAccounts = new Map<string, PointsAccount>();

  // Stores an empty account on first use, so that callers can change the returned object directly
  // and the change is kept.
  const getPointsAccount = (accountid: string) => {
    const pointsAccount = pointsAccounts.get(accountid) ?? { purchases: [], spentPoints: 0 };
    pointsAccounts.set(accountid, pointsAccount);
    return pointsAccount;
  };
  // Points are rounded down to whole numbers: 1255.5 pesos earn 125 points, and 725.75 pesos earn
  // 72.
  const addPurchase = (accountid: string, { pesos, status = 'pending', daysAgo = 0 }: NewPurchase) => {
    const purchase: Purchase = {
      id: random.createId(),
      status,
      pointsearned: Math.floor(pesos / pesosPerPoint),
      transactionamount: pesos,
      fulfillmentdate: toISO(sandbox.clock.now() - daysAgo * dayMs),
      partnercode: 'exact',
      branchcode: 'banawe',
      prescriptioncode: random.createId(8).toUpperCase(),
    };
    // New purchases go to the front. The list order follows the order of the calls, not
    // `fulfillmentdate`.
    getPointsAccount(accountid).purchases.unshift(purchase);
    return purchase;
  };
  // Each sample account starts with 125 + 125 = 250 claimed points and 48 + 72 = 120 pending
  // points. The oldest purchase is added first, so that the newest ends up at the front.
  sandbox.getFeature(samplePatientFeature).forEachFamily(({ account }) => {
    addPurchase(account.id, { pesos: 1250, status: 'claimed', daysAgo: 50 });
    addPurchase(account.id, { pesos: 1255.5, status: 'claimed', daysAgo: 20 });
    addPurchase(account.id, { pesos: 480, daysAgo: 6 });
    addPurchase(account.id, { pesos: 725.75, daysAgo: 2 });
  });

  const getPointsAccountOfCaller = (context: Context) => getPointsAccount(sessions.requireAccount(context).id);
  // Returns a new array with the stored purchase objects, so changing a purchase in it also
  // changes the ledger. Without a status, or with an empty one, it returns all purchases.
  const getPurchases = (context: Context, requestedStatus?: string) =>
    getPointsAccountOfCaller(context).purchases.filter(({ status }) => !requestedStatus || status === requestedStatus);
  // Pending purchases don't count. A sample account with 250 claimed points that buys the reward
  // for 100 points has 150 left.
  const calculateBalance = (context: Context) =>
    addUpPoints(getPurchases(context, 'claimed')) - getPointsAccountOfCaller(context).spentPoints;
  const respondWithData = (context: Context, data?: object) => context.json({ result: 1, data });

  const api = sandbox.host('api').basePath('/api');
  api.get('/wallet/account', (context) => respondWithData(context, { loyaltypoints: calculateBalance(context) }));

  const pointsAPI = api.basePath('/wallet/loyaltypoints');
  pointsAPI.get('/', (context) => respondWithData(context, getPurchases(context, context.req.query('status'))));
  pointsAPI.get('/unclaimed', (context) => respondWithData(context, getPurchases(context, 'pending')));
  pointsAPI.post('/claim/:id', (context) => {
    // The id "all" claims every pending purchase of the caller. An unknown or already claimed id
    // matches nothing and is rejected, so points can't be claimed twice.
    const requestedID = context.req.param('id');
    const claimedPurchases = getPurchases(context, 'pending').filter(
      ({ id }) => requestedID === 'all' || id === requestedID,
    );
    if (!claimedPurchases.length) return context.json(rejectedResponse);
    // These are the stored objects, so this line is what moves their points into the balance. The
    // array was filtered before, so it still holds them for the sum and the response.
    for (const purchase of claimedPurchases) purchase.status = 'claimed';
    const pointsearned = addUpPoints(claimedPurchases);
    return respondWithData(context, { pointsearned, transactions: claimedPurchases });
  });
  pointsAPI.get('/catalog', (context) => {
    sessions.requireAccount(context);
    const catalogue = rewards.map(({ pesos, ...reward }) => ({ ...reward, description: `₱${pesos} off one bill` }));
    return respondWithData(context, catalogue);
  });
  pointsAPI.post('/redeem', async (context) => {
    const { id: accountid } = sessions.requireAccount(context);
    const { code: rewardCode } = await parseTexts(context, 'code');
    const reward = rewards.find(({ code }) => code === rewardCode);
    // A reward that costs exactly the balance is allowed. Nothing is awaited between this check
    // and the deduction, so two simultaneous requests can't spend the same points.
    if (!reward || reward.points > calculateBalance(context)) return context.json(rejectedResponse);
    getPointsAccount(accountid).spentPoints += reward.points;
    // The offer has no `code`, so `addVoucher` creates one. It has no `paymentMethod` either, so
    // the wallet refuses to refund a gift card that was bought with points.
    addVoucher(accountid, { name: reward.title, type: 'gc', fixedValue: reward.pesos });
    return respondWithData(context, { loyaltypoints: calculateBalance(context) });
  });

  // The app requests "/api/api/wallet/…" here. The first "/api" is the base path of `api`.
  api.get('/api/wallet/loyaltypoints/prescription/:code', (context) => {
    const prescriptionCode = context.req.param('code');
    // Pending purchases count too, because no status is passed. Prescriptions can be opened before
    // the points are claimed.
    const isOwnPurchase = getPurchases(context).some(({ prescriptioncode }) => prescriptioncode === prescriptionCode);
    if (!isOwnPurchase) return context.json(rejectedResponse);
    const { id: accountid, firstname, lastname } = sessions.requireAccount(context);
    const doctorAndPatient = { patient: { firstname, lastname }, doctor: findDoctor('rvillare') };
    const file = fileStore.addSample('prescription.pdf', { accountid }, doctorAndPatient);
    return respondWithData(context, { signedurl: createSignedURL(file) });
  });

  sandbox.control.post(
    '/wallets/:account/points',
    'The patient buys something for this number of `pesos` at a partner pharmacy, and can claim points for it.',
    async (context) => {
      const { pesos } = await parseBody(context);
      const account = accountStore.find(context.req.param('account'));
      if (!account) throw httpError(404, 'There is no such account.');
      if (typeof pesos !== 'number' || pesos <= 0) throw httpError(400, 'The pesos must be a number above 0.');
      // The new purchase is pending and dated now, so the balance stays the same until the patient
      // claims it.
      return context.json(addPurchase(account.id, { pesos }));
    },
  );
  sandbox.control.addSection('Loyalty points', ({ account }) => [
    {
      text: 'A purchase at a partner pharmacy',
      buttons: [{ label: 'Earn points', postPath: `/wallets/${account.id}/points`, editableFields: { pesos: 850 } }],
    },
  ]);
}
