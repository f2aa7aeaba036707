import { success } from '@/core/schemas/results';
import {
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  type Schema,
  text,
} from '@/core/schemas/schema';
import { chatItemSchema } from '@/modules/messaging/schemas';
import { couponSchema } from '@/modules/wallet/coupons';

const either =
  <First, Second>(first: Schema<First>, second: Schema<Second>): Schema<First | Second> =>
  (value) =>
    first(value) ?? second(value);

const personFields = { firstname: optional(text), middlename: optional(text), lastname: optional(text) };

const productFields = {
  name: optional(text),
  brandname: optional(text),
  genericname: optional(text),
  formname: optional(text),
  dosage: optional(text),
  newdosage: optional(text),
  quantity: optional(number),
  unitPrice: optional(number),
  discountedSeniorPWD: optional(flag),
};

/** A medicine or a laboratory test. `matchType` and `targetProduct` are the pharmacist's choice for a medicine. */
const itemFields = {
  ...productFields,
  remarks: optional(text),
  matchType: optional(text),
  targetProduct: optional(objectOf(productFields)),
  isAdded: optional(flag),
  testId: optional(id),
  title: optional(text),
  /** The id of a test that was recognised in a doctor's lab request. */
  brvId: optional(id),
  provider: optional(text),
  HPERegSRP: optional(number),
  hpTestCode: optional(id),
  HPESpecialTest: optional(flag),
};
const item = objectOf(itemFields);

const prescription = objectOf({
  uploadid: optional(id),
  token: optional(id),
  source: optional(text),
  prescriptionname: optional(text),
  /** False if the patient orders the whole prescription file. */
  partial: optional(flag),
  remarks: optional(text),
  orderData: optional(listOf(item)),
});

const discountIDPicture = objectOf({ itemtype: optional(text), uploadid: id, filename: optional(text) });
const discountIDSet = objectOf({
  setid: optional(id),
  setname: optional(text),
  ids: optional(listOf(discountIDPicture)),
});

/** Older orders only have the upload ids of the pictures. */
const discountIDs = listOf(either(discountIDSet, id));

/** In a medicine order: an item. In a laboratory order: a patient, with the tests in `orderData`. */
const orderEntry = objectOf({
  ...itemFields,
  ...personFields,
  birthdate: optional(instant),
  gender: optional(number),
  ids: optional(listOf(id)),
  prescriptions: optional(listOf(prescription)),
  orderData: optional(listOf(item)),
  referringDoctors: optional(listOf(objectOf({ doctorname: optional(text), hpdoctorcode: optional(id) }))),
});

const selectedBranch = objectOf({
  branchName: optional(text),
  address: optional(text),
  officeHours: optional(text),
  lat: optional(number),
  long: optional(number),
});

const feeFields = {
  subtotal: optional(number),
  salesdiscount: optional(number),
  vatdiscount: optional(number),
  homeservicefee: optional(number),
  transpofee: optional(number),
};

const orderFields = {
  id: optional(id),
  orderid: optional(id),
  orderrefno: optional(id),
  ordertype: optional(text),
  partnercode: optional(text),
  version: optional(number),
  daterequested: optional(instant),
  /** The account that placed the order. */
  accountid: optional(id),
  /** The patient record for which it was placed, if any. */
  token: optional(id),
  /** Its meaning depends on `ordertype`: see the status codes in `constants.ts`. */
  status: optional(number),
  ...personFields,
  mobilenumber: optional(text),
  address: optional(
    objectOf({
      roomnumber: optional(text),
      buildingname: optional(text),
      street: optional(text),
      city: optional(text),
    }),
  ),
  locationid: optional(id),
  locationconfirmed: optional(flag),
  fulfillmentmode: optional(text),
  orderData: optional(listOf(orderEntry)),
  prescriptions: optional(listOf(prescription)),
  ids: optional(discountIDs),
  files: optional(listOf(id)),
  coupons: optional(listOf(couponSchema)),
  opt_in: optional(objectOf({ rezodir: optional(flag) })),
  remarks: optional(text),
  ...feeFields,
  amount: optional(number),
  deliveryfee: optional(number),
  fees: optional(number),
  paymenttype: optional(text),
  paymentstatus: optional(text),
  paymentlink: optional(text),
  paymentoptions: optional(objectOf({ gcash: optional(objectOf({ paymentlink: optional(text) })) })),
  deliverylink: optional(text),
  cancelreason: optional(text),
  cancellationreason: optional(text),
  reason: optional(text),
  /** The newest message in the order's chat. */
  lastOrderMessage: optional(chatItemSchema),
  lastMessageDate: optional(instant),
  surveyinfo: optional(objectOf({ surveyid: id, status: optional(number) })),
  /** An object in express bookings, else the branch id or "HOMESERVICE". */
  selectedBranch: optional(either(selectedBranch, id)),
  branchName: optional(text),
  availmentid: optional(id),
  loaId: optional(id),
  hpEndorsementId: optional(id),
  /** Mostly in milliseconds. Not converted, because the fee calculation sends it back unchanged. */
  timeOfAppointment: optional(either(number, text)),
  timeslotdesc: optional(text),
  /** The medical technologist for a home visit. */
  staff: optional(objectOf({ title: optional(text), ...personFields })),
};

const order = objectOf(orderFields);

export type OrderRecord = Infer<typeof order>;
export type OrderedItem = Infer<typeof item>;
export type OrderPrescription = Infer<typeof prescription>;

export const ordersResponseSchema = objectOf({ result: success, orders: listOf(order) });

/** An error response can have status 200, too, but never has `daterequested`. */
export const orderResponseSchema = objectOf({ ...orderFields, daterequested: instant });

const placedOrderFields = { orderid: optional(id), daterequested: optional(instant), status: optional(number) };

export const placedResponseSchema = objectOf({ result: success, ...placedOrderFields });

export type PlacedOrder = Omit<Infer<typeof placedResponseSchema>, 'result'> & { result: number };

/** For laboratory bookings and fees, any `result` above 0 means success. */
const positiveResult: Schema<number> = (value) => {
  const result = number(value);
  return result !== undefined && result > 0 ? result : undefined;
};

export const bookedResponseSchema = objectOf({ result: positiveResult, ...placedOrderFields });
export const feesResponseSchema = objectOf({ result: positiveResult, ...feeFields, total: optional(number) });

export type OrderFees = Infer<typeof feesResponseSchema>;
