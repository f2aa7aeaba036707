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
import { couponSchema } from '@/modules/wallet/programmeCoupons';

const eitherOf =
  <First, Second>(firstSchema: Schema<First>, secondSchema: Schema<Second>): Schema<First | Second> =>
  (value) =>
    firstSchema(value) ?? secondSchema(value);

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

/** A medicine or a laboratory test. */
const itemFields = {
  ...productFields,
  remarks: optional(text),
  /** What the pharmacist decided about the medicine, such as "matched", "replaced" or "unavailable". */
  matchType: optional(text),
  /** The product that the pharmacist supplies for this item. */
  targetProduct: optional(objectOf(productFields)),
  /** Whether the pharmacist has added this item to the order. */
  isAdded: optional(flag),
  testId: optional(id),
  title: optional(text),
  /** The id of a test from a doctor's lab request. */
  brvId: optional(id),
  provider: optional(text),
  HPERegSRP: optional(number),
  hpTestCode: optional(id),
  HPESpecialTest: optional(flag),
};
const itemSchema = objectOf(itemFields);

const prescriptionSchema = objectOf({
  uploadid: optional(id),
  token: optional(id),
  source: optional(text),
  prescriptionname: optional(text),
  /** False if the patient orders everything in the prescription file, and not only certain items. */
  partial: optional(flag),
  remarks: optional(text),
  orderData: optional(listOf(itemSchema)),
});

const discountIDPictureSchema = objectOf({ itemtype: optional(text), uploadid: id, filename: optional(text) });
const discountIDSetSchema = objectOf({
  setid: optional(id),
  setname: optional(text),
  ids: optional(listOf(discountIDPictureSchema)),
});

/** Older orders contain upload ids instead of ID cards. */
const discountIDsSchema = listOf(eitherOf(discountIDSetSchema, id));

/** An item of a medicine order, or a patient of a laboratory order. The patient's `orderData` contains the tests. */
const orderEntrySchema = objectOf({
  ...itemFields,
  ...personFields,
  birthdate: optional(instant),
  gender: optional(number),
  ids: optional(listOf(id)),
  prescriptions: optional(listOf(prescriptionSchema)),
  orderData: optional(listOf(itemSchema)),
  referringDoctors: optional(listOf(objectOf({ doctorname: optional(text), hpdoctorcode: optional(id) }))),
});

const selectedBranchSchema = objectOf({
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
  /** Identifies the patient's record at one doctor, if the order was placed for such a record. */
  token: optional(id),
  /** The meaning of the status depends on `ordertype`. `constants.ts` has the codes of each type. */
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
  orderData: optional(listOf(orderEntrySchema)),
  prescriptions: optional(listOf(prescriptionSchema)),
  ids: optional(discountIDsSchema),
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
  lastOrderMessage: optional(chatItemSchema),
  lastMessageDate: optional(instant),
  surveyinfo: optional(objectOf({ surveyid: id, status: optional(number) })),
  /** The branch itself, its id or code, or "HOMESERVICE". */
  selectedBranch: optional(eitherOf(selectedBranchSchema, id)),
  branchName: optional(text),
  availmentid: optional(id),
  loaId: optional(id),
  hpEndorsementId: optional(id),
  /** Usually a timestamp in milliseconds. Don't convert it, because fee requests contain the original value. */
  timeOfAppointment: optional(eitherOf(number, text)),
  timeslotdesc: optional(text),
  /** The medical technologist for a home visit. */
  staff: optional(objectOf({ title: optional(text), ...personFields })),
};

const orderSchema = objectOf(orderFields);

export type OrderRecord = Infer<typeof orderSchema>;
export type OrderedItem = Infer<typeof itemSchema>;
export type OrderPrescription = Infer<typeof prescriptionSchema>;

export const ordersResponseSchema = objectOf({ result: success, orders: listOf(orderSchema) });

/**
 * Some error responses also have the status 200. Only a real order has `daterequested`, so the field is required here.
 */
export const orderResponseSchema = objectOf({ ...orderFields, daterequested: instant });

const placedOrderFields = { orderid: optional(id), daterequested: optional(instant), status: optional(number) };

export const placedResponseSchema = objectOf({ result: success, ...placedOrderFields });

export type PlacedOrder = Omit<Infer<typeof placedResponseSchema>, 'result'> & { result: number };

/** When the back end books laboratory tests or calculates fees, any `result` above 0 means success. */
const positiveResultSchema: Schema<number> = (value) => {
  const result = number(value);
  return result !== undefined && result > 0 ? result : undefined;
};

export const bookedResponseSchema = objectOf({ result: positiveResultSchema, ...placedOrderFields });
export const feesResponseSchema = objectOf({ result: positiveResultSchema, ...feeFields, total: optional(number) });

export type OrderFees = Infer<typeof feesResponseSchema>;
