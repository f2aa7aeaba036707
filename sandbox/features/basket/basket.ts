/*
 * Serves the basket of each signed-in account, from the first item to the finished order. Requests
 * look up the caller's basket by account id in one shared map, change it in place and usually
 * answer with a numeric `result`. Before a prescription file is added or changed by request, the
 * account's right to use it is checked. Checkout converts the basket to order items and passes
 * them to the order service, and reordering converts the items of an earlier order back into
 * basket items.
 */
import type { Context } from 'hono';

import type { BasketRecord } from '@/modules/orders/basket/schemas';

import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import { findMedicine, findMedicineById, type Medicine } from '../../samples/medicines.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { medicineFeature } from '../medicines/medicines.ts';
import { orderDocumentFeature } from '../orders/orderDocuments.ts';
import { orderErrors, orderServiceFeature } from '../orders/orderServices.ts';
import type { OrderItem } from '../orders/orderStore.ts';
import { createOrderItem } from '../orders/prices.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { programmeCouponFeature } from '../wallet/programmeCoupons.ts';
import { AccountBasket, type BasketItem, type NewBasketItem, type PrescriptionFields } from './AccountBasket.ts';

/** Values of `result` in responses. Two results have the value -3, but no endpoint returns both. */
const resultCodes = { success: 1, failed: 0, notFound: -1, alreadyInBasket: -3, invalidCoupons: -3 };
/**
 * Only these names are taken from a request body. `prescriptionid` and `items` are left out on
 * purpose of the list's use in `Object.assign`: a request can't overwrite them.
 */
const changeablePrescriptionFields = [
  'prescriptionname',
  'source',
  'uploadid',
  'token',
  'partial',
  'remarks',
  'coupons',
];

const maxQuantity = 9999;

/**
 * Accepts whole numbers from 1 to 9999 and tells TypeScript that the value is a number. Nothing is
 * converted, so 20 passes, but "20", 1.5, 0 and 10000 don't.
 */
const isValidQuantity = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) > 0 && Number(value) <= maxQuantity;
const createBasketItem = (medicine: Medicine, quantity: number): NewBasketItem => ({
  medicine,
  name: medicine.brandname,
  quantity,
});

/**
 * Adds the endpoints for the baskets and the checkout. The basket of each account contains prescriptions and medicines.
 */
export function basketFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { serializeMedicine } = sandbox.getFeature(medicineFeature);
  const { getPrescribedMedicines, isOwnFile } = sandbox.getFeature(orderDocumentFeature);
  const { findOrderOfCaller, getAccountCaller, placeOrder } = sandbox.getFeature(orderServiceFeature);
  const allCoupons = sandbox.getFeature(programmeCouponFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  // The baskets of all accounts draw their ids from this one generator, so the ids depend on the
  // order in which items and prescriptions are added.
  const random = new SeededRandom('baskets');
  // The keys are account ids. A missing key means that the account has no basket yet, which the
  // GET endpoint reports as null.
  const baskets = new Map<string, AccountBasket>();
  // Stores a new basket immediately, so that callers can change the returned object and later
  // requests see the change. Code that must tell a missing basket from an empty one has to check
  // `baskets.has` before calling this.
  const getOrCreateBasket = (accountid: string): AccountBasket => {
    const accountBasket = baskets.get(accountid) ?? new AccountBasket(random);
    baskets.set(accountid, accountBasket);
    return accountBasket;
  };

  // The sample account starts with two items without a prescription: 20 of one medicine and 1 of
  // another. Its basket therefore exists before the first request.
  const sampleBasket = getOrCreateBasket(sandbox.getFeature(samplePatientFeature).family.account.id);
  sampleBasket.addItem(createBasketItem(findMedicine('Paracetamol'), 20));
  sampleBasket.addItem(createBasketItem(findMedicine('Povidone-Iodine'), 1));

  // Replaces the internal `medicine` object with the fields for the response. An item with a typed
  // name has no catalogue entry, so it goes out without `profileid` and `unitPrice`.
  const serializeItem = ({ medicine, ...item }: BasketItem) => {
    if (!medicine) return item;
    const { profileid, maxprice: unitPrice } = medicine;
    return { ...item, profileid, profileObject: serializeMedicine(medicine), unitPrice };
  };
  // Builds new objects instead of changing the stored ones, because the basket still needs
  // `medicine` to merge items and to create the order.
  const serializeBasket = (accountid: string) => {
    const { prescriptions, nonprescription } = getOrCreateBasket(accountid);
    return checkResponseType<BasketRecord, 'profileid'>()({
      accountid,
      active: true,
      baskettype: 0,
      prescriptions: prescriptions.map((prescription) => ({
        ...prescription,
        items: prescription.items.map(serializeItem),
      })),
      nonprescription: nonprescription.map(serializeItem),
    });
  };

  const routes = sandbox.host('api').basePath('/api/medicine/basket');
  const getAccountID = (context: Context) => sessions.requireAccount(context).id;
  const getBasketOfCaller = (context: Context) => getOrCreateBasket(getAccountID(context));
  // Searches only the caller's basket, so the id of a prescription in another account's basket
  // isn't found. On a path without this parameter, the id is undefined and nothing matches.
  const findPrescriptionInPath = (context: Context) =>
    getBasketOfCaller(context).prescriptions.find(
      ({ prescriptionid }) => prescriptionid === context.req.param('prescription'),
    );
  // Fields that the request omits stay absent from the result instead of becoming undefined, so an
  // update leaves them as they are.
  const parsePrescriptionFields = async (context: Context): Promise<Partial<PrescriptionFields>> => {
    const body = await parseBody(context);
    return Object.fromEntries(Object.entries(body).filter(([name]) => changeablePrescriptionFields.includes(name)));
  };
  /**
   * Checks whether the account that sent the request is allowed to use this prescription file. If the prescription
   * belongs to a patient record, this record must belong to the account too.
   */
  const canUsePrescription = (context: Context, uploadid: string, recordToken?: string) => {
    const accountid = getAccountID(context);
    // Without a record token, only the ownership of the file counts. A token that matches no
    // record gives false, just like a record that another account has claimed.
    const canUseRecord = !recordToken || Boolean(recordStore.find(recordToken)?.claimedBy.has(accountid));
    return isOwnFile(accountid, uploadid) && canUseRecord;
  };
  // The HTTP status stays 200 even for results such as `failed`, so clients must read `result`.
  const respond = (context: Context, resultName: keyof typeof resultCodes, otherFields?: object) =>
    context.json({ result: resultCodes[resultName], ...otherFields });

  routes.get('/', (context) => {
    const accountid = getAccountID(context);
    // The back end returns null until the patient has added something to the basket.
    const serializedBasket = baskets.has(accountid) ? serializeBasket(accountid) : null;
    return respond(context, 'success', { basket: serializedBasket });
  });

  routes.post('/prescription', async (context) => {
    const { uploadid = '', ...fields } = await parsePrescriptionFields(context);
    if (!canUsePrescription(context, uploadid, fields.token)) return respond(context, 'notFound');
    const accountBasket = getBasketOfCaller(context);
    // A file can be in the basket only once. Adding it again succeeds but keeps the existing
    // prescription unchanged and returns no `prescriptionid`.
    if (accountBasket.findPrescription(uploadid)) return respond(context, 'success');
    const { prescriptionid } = accountBasket.addPrescription({ ...fields, uploadid });
    return respond(context, 'success', { prescriptionid });
  });
  routes.put('/prescription/:prescription', async (context) => {
    const prescription = findPrescriptionInPath(context);
    const changes = await parsePrescriptionFields(context);
    if (!prescription) return respond(context, 'notFound');
    // If the request names no file, the current file is checked again. All checks come before the
    // first change, so a rejected request leaves the prescription untouched.
    const { uploadid = prescription.uploadid } = changes;
    if (!canUsePrescription(context, uploadid, changes.token)) return respond(context, 'notFound');
    // Finding the prescription itself is fine, because an update may repeat its own file. If
    // prescriptions A and B have files 1 and 2, changing B to file 1 is rejected, but sending file
    // 2 for B isn't.
    const prescriptionWithFile = getBasketOfCaller(context).findPrescription(uploadid);
    if (prescriptionWithFile && prescriptionWithFile !== prescription) return respond(context, 'alreadyInBasket');

    // Each coupon belongs to a prescription file. If the patient chooses another file, replace the coupons too.
    if (uploadid !== prescription.uploadid)
      prescription.coupons = allCoupons
        .getCouponsOfFile(uploadid)
        .filter(({ couponid }) => allCoupons.areAvailable(getAccountID(context), [couponid]));
    // "custom" is a file from the phone, which belongs to no patient record.
    if (changes.source === 'custom') prescription.token = undefined;
    // This must follow the comparison of the files, which needs the old `uploadid`. Coupons in the
    // request replace the ones chosen above.
    Object.assign(prescription, changes);
    return respond(context, 'success');
  });
  routes.delete('/prescription/:prescription', (context) => {
    const deletedPrescription = findPrescriptionInPath(context);
    const accountBasket = getBasketOfCaller(context);
    // The items of the prescription disappear with it. If the id was unknown,
    // `deletedPrescription` is undefined and the filter keeps everything.
    accountBasket.prescriptions = accountBasket.prescriptions.filter(
      (prescription) => prescription !== deletedPrescription,
    );
    return respond(context, deletedPrescription ? 'success' : 'notFound');
  });

  // One handler covers both sections of the basket. The product id is optional in each path:
  // without it, the name comes from the request body.
  routes.on('POST', ['/item/:product?', '/prescription/:prescription/item/:product?'], async (context) => {
    const { prescription: prescriptionid, product: profileid } = context.req.param() as Record<
      string,
      string | undefined
    >;
    const prescription = findPrescriptionInPath(context);
    const medicine = findMedicineById(profileid);
    // An id that matches nothing must be told apart from an id that wasn't sent. Otherwise,
    // `addItem` would put an item for an unknown prescription among the items without a
    // prescription.
    const isPrescriptionMissing = Boolean(prescriptionid) && !prescription;
    const isMedicineMissing = Boolean(profileid) && !medicine;
    if (isPrescriptionMissing || isMedicineMissing) return respond(context, 'notFound');

    const { quantity, name: typedName } = await parseBody(context);
    // The catalogue name takes precedence over a typed one. A typed name is trimmed, so a name of
    // only spaces fails below.
    const name = medicine?.brandname ?? String(typedName ?? '').trim();
    if (!name || !isValidQuantity(quantity)) return respond(context, 'failed');
    // Increases the quantity if the medicine is already in this section: 20 in the basket and 5 in
    // the request make 25.
    getBasketOfCaller(context).addItem({ medicine, name, quantity }, prescription);
    return respond(context, 'success');
  });
  routes.put('/item/:id', async (context) => {
    // Searches the items of the prescriptions too, so this path needs no prescription id.
    const item = getBasketOfCaller(context).findItem(context.req.param('id'));
    const { quantity } = await parseBody(context);
    if (!item) return respond(context, 'notFound');
    if (!isValidQuantity(quantity)) return respond(context, 'failed');
    // Sets the quantity instead of adding to it: 20 in the basket and 5 in the request make 5.
    item.quantity = quantity;
    return respond(context, 'success');
  });
  routes.delete('/item/:id', (context) => {
    const accountBasket = getBasketOfCaller(context);
    const item = accountBasket.findItem(context.req.param('id'));
    if (!item) return respond(context, 'notFound');
    accountBasket.removeItem(item);
    return respond(context, 'success');
  });
  // Answers changes and deletions whose path lacks the id that the routes above need.
  routes.on(['PUT', 'DELETE'], ['/', '/item', '/prescription'], (context) =>
    context.json({ message: 'This needs an id.' }, 405),
  );

  routes.post('/checkout', async (context) => {
    const body = await parseBody(context);
    const accountBasket = getBasketOfCaller(context);
    const { prescriptions, nonprescription } = accountBasket;
    // The order takes the coupons of all prescriptions as one list. Their availability is checked
    // again here, because they may have been chosen long before the checkout.
    const coupons = prescriptions.flatMap((prescription) => prescription.coupons);
    const couponIDs = coupons.map(({ couponid = '' }) => couponid);
    if (!allCoupons.areAvailable(getAccountID(context), couponIDs)) return respond(context, 'invalidCoupons');

    // The contents of the basket come after `...body`, so fields with the same names in the
    // request can't replace them. Each prescription loses its own `coupons`, which are already in
    // the common list.
    const orderResponse = placeOrder('medicine', getAccountCaller(context), {
      ...body,
      coupons,
      prescriptions: prescriptions.map(({ items, coupons: _coupons, ...fields }) => ({
        ...fields,
        orderData: items.map(convertToOrderItem),
      })),
      orderData: nonprescription.map(convertToOrderItem),
    });
    // After any other result, the basket stays as it was, so the patient can try again.
    if (orderResponse.result === 1) accountBasket.clear();
    // `orderErrors.failed` is -3, which would mean invalid coupons here. So send another code.
    if (orderResponse.result === orderErrors.failed) return respond(context, 'failed');
    return context.json(orderResponse);
  });

  routes.post('/reorder/:order', (context) => {
    const order = findOrderOfCaller(getAccountCaller(context), context.req.param('order'));
    // This also covers an order that wasn't found, because its `ordertype` is then undefined.
    if (order?.ordertype !== 'medicine') return respond(context, 'notFound');
    const accountBasket = getBasketOfCaller(context);
    // The basket isn't emptied first, so ordered items join its contents, and quantities of the
    // same medicine add up.
    for (const orderItem of order.orderData ?? []) accountBasket.addItem(convertToBasketItem(orderItem));
    for (const orderedPrescription of order.prescriptions ?? []) {
      const { uploadid, token, partial = true, remarks = '', orderData: orderItems = [] } = orderedPrescription;
      // `addPrescription` doesn't look for duplicates, so this check keeps each file unique. The
      // items of a skipped prescription are skipped too.
      if (!uploadid || accountBasket.findPrescription(uploadid)) continue;
      // The source "brv" is a prescription from a doctor, and "custom" is a file from the phone.
      const source = orderedPrescription.source ?? (token ? 'brv' : 'custom');
      const prescription = accountBasket.addPrescription({ uploadid, token, partial, remarks, source });
      // Omit the items that the pharmacist added (`isAdded`) while reading the prescription file. The pharmacist reads
      // the file again for the new order.
      const itemsOfPatient = orderItems.filter(({ isAdded }) => !isAdded);
      for (const orderItem of itemsOfPatient) accountBasket.addItem(convertToBasketItem(orderItem), prescription);
    }
    return respond(context, 'success', { basket: serializeBasket(getAccountID(context)) });
  });

  // This path lies outside the base path of `routes`, so it is registered on the host directly.
  sandbox.host('api').get('/api/medicine/account/prescriptionbreakdown/:id', (context) => {
    const uploadid = context.req.param('id');
    if (!isOwnFile(getAccountID(context), uploadid)) return respond(context, 'notFound');
    return respond(context, 'success', { prescription: { data: getPrescribedMedicines(uploadid) } });
  });
}

/** Medicines that aren't in the catalogue have no price yet. */
const convertToOrderItem = ({ medicine, name, quantity }: BasketItem) =>
  medicine ? createOrderItem(medicine, quantity) : { name, brandname: name, quantity, unitPrice: 0 };

/**
 * An item whose id finds no medicine keeps its name, like one that the patient typed. Because of
 * `||`, a quantity of 0 becomes 1, as a missing one does.
 */
function convertToBasketItem(orderItem: OrderItem & { profileid?: number }): NewBasketItem {
  const { name = '', profileid: medicineID } = orderItem;
  const quantity = orderItem.quantity || 1;
  const medicine = findMedicineById(medicineID);
  return medicine ? createBasketItem(medicine, quantity) : { name, quantity };
}
