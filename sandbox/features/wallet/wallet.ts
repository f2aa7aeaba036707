import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { isGiftCard, type Redeemable, walletRecord } from './Redeemable.ts';
import { giftCard, issued, type Offer, openOffers, sampleWallet } from './samples.ts';

const results = { done: 0, exists: 4, unknown: 5, notAvailable: 6, notRefundable: 9 };

/** An account's coupons and gift cards. */
export function wallet(sandbox: Sandbox) {
  const { sessions, book } = sandbox.use(accounts);
  const now = () => sandbox.clock.now();
  const random = new SeededRandom('wallet');
  const wallets = new Map<string, Redeemable[]>();
  sandbox.use(samplePatients).fill(({ account }) => wallets.set(account.id, sampleWallet(now())));

  const of = (accountid: string) => wallets.get(accountid) ?? [];
  const find = (accountid: string, code: unknown) =>
    of(accountid).find((item) => item.code === String(code).trim().toUpperCase());
  const give = (accountid: string, offer: Omit<Offer, 'code'> & { code?: string }) => {
    const item = issued({ code: random.id(10).toUpperCase(), ...offer }, now());
    wallets.set(accountid, [item, ...of(accountid)]);
    return item;
  };

  const api = sandbox.host('api').basePath('/api/wallet');
  for (const list of ['coupons', 'giftcards'] as const) {
    const fits = ({ type }: Offer) => (type === 'gc') === (list === 'giftcards');
    const add = (accountid: string, code: string) => {
      if (find(accountid, code)) return results.exists;
      const offer = openOffers.find((known) => known.code === code && fits(known));
      if (offer) give(accountid, offer);
      return offer ? results.done : results.unknown;
    };
    api.get(`/${list}`, (call) => {
      const { id } = sessions.require(call);
      const { offset = 0, limit = 10, redeem_code } = call.req.query();
      const result = redeem_code === undefined ? results.done : add(id, redeem_code.trim().toUpperCase());
      const page = of(id).filter(fits).splice(Number(offset), Number(limit));
      return call.json({ result, [list]: page.map((item) => walletRecord(item, id, now())) });
    });
  }

  api.post('/giftcards/:code/refund', (call) => {
    const { id } = sessions.require(call);
    const card = find(id, call.req.param('code'));
    if (!card || !isGiftCard(card)) return call.json({ result: results.unknown });
    if (card.state !== 'available') return call.json({ result: results.notAvailable });
    if (!card.boughtWith) return call.json({ result: results.notRefundable });
    Object.assign(card, { state: 'refunded', closed: now() });
    return call.json({ result: results.done, giftCard: walletRecord(card, id, now()) });
  });

  for (const [list, what, offer] of [
    ['coupons', 'coupon', (fixed: number) => ({ name: 'Thank-you Coupon', type: 'discount', fixed }) as const],
    ['giftcards', 'gift card', (pesos: number) => ({ ...giftCard(pesos), boughtWith: 'GCASH' }) as const],
  ] as const)
    sandbox.control.post(
      `/wallets/:account/${list}`,
      `The account gets a ${what} over so many \`pesos\`.`,
      async (call) => {
        const { pesos } = await parseBody(call);
        const account = book.find(call.req.param('account') ?? '');
        if (!account) throw httpError(404, 'There is no such account.');
        if (typeof pesos !== 'number' || pesos <= 0) throw httpError(400, 'The pesos must be a number above 0.');
        return call.json({ code: give(account.id, offer(pesos)).code });
      },
    );
  sandbox.control.section('Wallet', ({ account }) => [
    { text: `Codes to type in the app: ${openOffers.map(({ code }) => code).join(', ')}` },
    {
      text: 'A coupon',
      buttons: [{ label: 'Give', post: `/wallets/${account.id}/coupons`, fields: { pesos: 100 } }],
    },
    {
      text: 'A gift card',
      buttons: [{ label: 'Give', post: `/wallets/${account.id}/giftcards`, fields: { pesos: 500 } }],
    },
  ]);

  return { find, give };
}
