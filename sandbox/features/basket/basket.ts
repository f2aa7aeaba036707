import type { Context } from 'hono';

import type { BasketRecord } from '@/modules/orders/basket/schemas';

import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import { findMedicine, type Medicine, medicineWith } from '../../samples/medicines.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { medicines } from '../medicines/medicines.ts';
import { orderDesk, refused } from '../orders/desk.ts';
import { documents } from '../orders/documents.ts';
import type { Entry } from '../orders/OrderBook.ts';
import { itemOf } from '../orders/prices.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { programmeCoupons } from '../wallet/programmeCoupons.ts';
import { Basket, type Line, type PrescriptionFields, type Wanted } from './contents.ts';

const result = { done: 1, failed: 0, notFound: -1, inBasketAlready: -3, couponsRefused: -3 };
const writable = ['prescriptionname', 'source', 'uploadid', 'token', 'partial', 'remarks', 'coupons'];

const mostOfOne = 9999;

const isQuantity = (given: unknown): given is number =>
  Number.isInteger(given) && Number(given) > 0 && Number(given) <= mostOfOne;
const product = (medicine: Medicine, quantity: number): Wanted => ({ medicine, name: medicine.brandname, quantity });

/** Each account's basket of prescriptions and products, up to its checkout. */
export function basket(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { profileOf } = sandbox.use(medicines);
  const { belongsTo, prescriptionIn } = sandbox.use(documents);
  const { byAccount, orderOf, place } = sandbox.use(orderDesk);
  const programmes = sandbox.use(programmeCoupons);
  const records = sandbox.use(createRecordBook);
  const random = new SeededRandom('baskets');
  const baskets = new Map<string, Basket>();
  const of = (accountid: string): Basket => {
    const found = baskets.get(accountid) ?? new Basket(random);
    baskets.set(accountid, found);
    return found;
  };

  const sample = of(sandbox.use(samplePatients).family.account.id);
  sample.add(product(findMedicine('Paracetamol'), 20));
  sample.add(product(findMedicine('Povidone-Iodine'), 1));

  const lineRecord = ({ medicine, ...line }: Line) => ({
    ...line,
    ...(medicine && {
      profileid: medicine.profileid,
      profileObject: profileOf(medicine),
      unitPrice: medicine.maxprice,
    }),
  });
  const recordOf = (accountid: string) =>
    withKnownFields<BasketRecord, 'profileid'>()({
      accountid,
      active: true,
      baskettype: 0,
      prescriptions: of(accountid).prescriptions.map((one) => ({ ...one, items: one.items.map(lineRecord) })),
      nonprescription: of(accountid).nonprescription.map(lineRecord),
    });

  const routes = sandbox.host('api').basePath('/api/medicine/basket');
  const accountIn = (call: Context) => sessions.require(call).id;
  const basketIn = (call: Context) => of(accountIn(call));
  const sectionIn = (call: Context) =>
    basketIn(call).prescriptions.find(({ prescriptionid }) => prescriptionid === call.req.param('section'));
  const changesIn = async (call: Context): Promise<Partial<PrescriptionFields>> =>
    Object.fromEntries(Object.entries(await parseBody(call)).filter(([name]) => writable.includes(name)));
  const isOwn = (call: Context, uploadid: string, token?: string) =>
    belongsTo(accountIn(call), uploadid) && (!token || !!records.find(token)?.holders.has(accountIn(call)));
  const answer = (call: Context, outcome: keyof typeof result, more?: object) =>
    call.json({ result: result[outcome], ...more });

  // There is none before something is put into it.
  routes.get('/', (call) =>
    answer(call, 'done', { basket: baskets.has(accountIn(call)) ? recordOf(accountIn(call)) : null }),
  );

  routes.post('/prescription', async (call) => {
    const { uploadid = '', ...fields } = await changesIn(call);
    if (!isOwn(call, uploadid, fields.token)) return answer(call, 'notFound');
    if (basketIn(call).holds(uploadid)) return answer(call, 'done');
    const { prescriptionid } = basketIn(call).addPrescription({ ...fields, uploadid });
    return answer(call, 'done', { prescriptionid });
  });
  routes.put('/prescription/:section', async (call) => {
    const section = sectionIn(call);
    const changes = await changesIn(call);
    const { uploadid = section?.uploadid ?? '' } = changes;
    if (!section || !isOwn(call, uploadid, changes.token)) return answer(call, 'notFound');
    if ((basketIn(call).holds(uploadid) ?? section) !== section) return answer(call, 'inBasketAlready');
    // Coupons come and go with their file.
    if (uploadid !== section.uploadid)
      section.coupons = programmes
        .ofFile(uploadid)
        .filter(({ couponid }) => programmes.areAvailable(accountIn(call), [couponid]));
    // A file from the phone belongs to no patient record.
    Object.assign(section, changes.source === 'custom' && { token: undefined }, changes);
    return answer(call, 'done');
  });
  routes.delete('/prescription/:section', (call) => {
    const section = sectionIn(call);
    basketIn(call).prescriptions = basketIn(call).prescriptions.filter((other) => other !== section);
    return answer(call, section ? 'done' : 'notFound');
  });

  routes.on('POST', ['/item/:product?', '/prescription/:section/item/:product?'], async (call) => {
    const { section: sectionID, product: productID } = call.req.param() as Record<string, string | undefined>;
    const section = sectionIn(call);
    const medicine = medicineWith(productID);
    if ((sectionID && !section) || (productID && !medicine)) return answer(call, 'notFound');
    const { quantity, name: typed } = await parseBody(call);
    const name = medicine?.brandname ?? String(typed ?? '').trim();
    if (!name || !isQuantity(quantity)) return answer(call, 'failed');
    basketIn(call).add({ medicine, name, quantity }, section);
    return answer(call, 'done');
  });
  routes.put('/item/:id', async (call) => {
    const line = basketIn(call).line(call.req.param('id'));
    const { quantity } = await parseBody(call);
    if (!line || !isQuantity(quantity)) return answer(call, line ? 'failed' : 'notFound');
    line.quantity = quantity;
    return answer(call, 'done');
  });
  routes.delete('/item/:id', (call) => {
    const line = basketIn(call).line(call.req.param('id'));
    if (line) basketIn(call).remove(line);
    return answer(call, line ? 'done' : 'notFound');
  });
  routes.on(['PUT', 'DELETE'], ['/', '/item', '/prescription'], (call) =>
    call.json({ message: 'This needs an id.' }, 405),
  );

  routes.post('/checkout', async (call) => {
    const body = await parseBody(call);
    const { prescriptions, nonprescription } = basketIn(call);
    const coupons = prescriptions.flatMap((prescription) => prescription.coupons);
    const couponids = coupons.map(({ couponid = '' }) => couponid);
    if (!programmes.areAvailable(accountIn(call), couponids)) return answer(call, 'couponsRefused');
    const placed = place('medicine', byAccount(call), {
      ...body,
      coupons,
      prescriptions: prescriptions.map(({ items, coupons, ...fields }) => ({
        ...fields,
        orderData: items.map(ordered),
      })),
      orderData: nonprescription.map(ordered),
    });
    if (placed.result === 1) basketIn(call).empty();
    // Here that number would blame the coupons.
    return placed.result === refused.failed ? answer(call, 'failed') : call.json(placed);
  });

  routes.post('/reorder/:order', (call) => {
    const order = orderOf(byAccount(call), call.req.param('order'));
    if (order?.ordertype !== 'medicine') return answer(call, 'notFound');
    const filled = basketIn(call);
    for (const item of order.orderData ?? []) filled.add(wantedAgain(item));
    for (const { uploadid, source, token, partial = true, remarks = '', orderData = [] } of order.prescriptions ?? []) {
      if (!uploadid || filled.holds(uploadid)) continue;
      const section = filled.addPrescription({
        uploadid,
        token,
        partial,
        remarks,
        source: source ?? (token ? 'brv' : 'custom'),
      });
      // What the pharmacist has read from a file was ordered with it.
      for (const item of orderData.filter(({ isAdded }) => !isAdded)) filled.add(wantedAgain(item), section);
    }
    return answer(call, 'done', { basket: recordOf(accountIn(call)) });
  });

  sandbox.host('api').get('/api/medicine/account/prescriptionbreakdown/:id', (call) => {
    const uploadid = call.req.param('id');
    if (!belongsTo(accountIn(call), uploadid)) return answer(call, 'notFound');
    return answer(call, 'done', { prescription: { data: prescriptionIn(uploadid) } });
  });
}

const ordered = ({ medicine, name, quantity }: Line) =>
  medicine ? itemOf(medicine, quantity) : { name, brandname: name, quantity, unitPrice: 0 };

function wantedAgain({ name = '', quantity, profileid }: Entry & { profileid?: number }): Wanted {
  const medicine = medicineWith(profileid);
  return medicine ? product(medicine, quantity || 1) : { name, quantity: quantity || 1 };
}
