import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { files } from '../files/files.ts';
import type { PatientRecord } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';

const validity = 14 * 86_400_000;

/** The app knows programmes by these ids. */
export const programmes = {
  freeSample: { programid: '60ace280561db2b10b21a08d', shortname: 'Free Losartan sample', coupontype: 'default' },
  weight: { programid: '646e1989f12476befeccb52f', shortname: '20% off your next pen', coupontype: 'default' },
  sensor: { programid: '64955dffa01dccef1b315d33', shortname: 'Glucose sensor programme', coupontype: 'programinvite' },
};

type Coupon = (typeof programmes)['sensor'] & {
  couponid: string;
  fileid: string;
  record: PatientRecord;
  issued: number;
  availment?: { availmentdate: string; availmentcode: string; redemptioncode: string };
};

/** The coupons of patient programmes, which come with a doctor's file. Each is good once, for two weeks. */
export function programmeCoupons(sandbox: Sandbox) {
  const { sessions, captcha } = sandbox.use(accounts);
  const { require } = sandbox.use(records);
  const { sample } = sandbox.use(files);
  const random = new SeededRandom('programme coupons');
  const coupons: Coupon[] = [];

  const told = ({ record, issued, availment, ...coupon }: Coupon) =>
    withKnownFields<ProgrammeCoupon>()({
      ...coupon,
      ...availment,
      name: coupon.shortname,
      status: availment ? 'availed_max' : 'issued',
      issuedate: toISO(issued),
      expirydate: toISO(issued + validity),
      couponimageurl: sample('coupon.jpg'),
    });
  const heldBy = (accountid: string, type: string) =>
    coupons.filter(({ record, coupontype }) => record.holders.has(accountid) && coupontype === type);
  const isOpen = ({ availment, issued }: Coupon) => !availment && sandbox.clock.now() < issued + validity;

  /** Whether the account may use every one of these coupons now. */
  const areAvailable = (accountid: string, couponids: unknown[], type = 'default') =>
    couponids.every((id) => heldBy(accountid, type).some((coupon) => coupon.couponid === id && isOpen(coupon)));

  const avail = (couponids: unknown[]) => {
    for (const coupon of coupons.filter(({ couponid }) => couponids.includes(couponid)))
      coupon.availment = {
        availmentdate: toISO(sandbox.clock.now()),
        availmentcode: String(random.between(1, 999)),
        redemptioncode: random.id(5).toUpperCase(),
      };
  };

  const api = sandbox.host('api').basePath('/api/coupons');
  api.get('/programinvite', (call) =>
    call.json({ result: 1, coupons: heldBy(sessions.require(call).id, 'programinvite').map(told) }),
  );
  api.post('/programinvite', async (call) => {
    const { id } = sessions.require(call);
    const body = await parseBody(call);
    const couponids = couponIdsIn(body);
    if (!captcha.answers.take(String(body.captchatoken))) return call.json({ result: -2 });
    if (!couponids.length || !areAvailable(id, couponids, 'programinvite')) return call.json({ result: -1 });
    avail(couponids);
    return call.json({ result: 1, responseid: random.id() });
  });
  api.get('/', (call) => {
    const own = require(call);
    return call.json({ result: 1, coupons: coupons.filter(({ record }) => record === own).map(told) });
  });
  api.get('/:id', (call) => {
    const own = require(call);
    const coupon = coupons.find(({ record, couponid }) => record === own && couponid === call.req.param('id'));
    if (!coupon) throw httpError(404, 'The record has no such coupon.');
    return call.json(told(coupon));
  });

  return {
    areAvailable,
    avail,
    ofFile: (uploadid: string) => coupons.filter(({ fileid }) => fileid === uploadid).map(told),
    issue(record: PatientRecord, programme: keyof typeof programmes, fileid: string, issued: number) {
      coupons.push({ ...programmes[programme], couponid: random.id(), fileid, record, issued });
    },
  };
}

const couponIdsIn = ({ coupons }: Record<string, unknown>): unknown[] =>
  Array.isArray(coupons) ? coupons.map((coupon) => coupon?.couponid) : [];
