import { success } from '@/core/replies/results';
import {
  flag,
  id,
  instant,
  listOf,
  number,
  optional,
  recordOf,
  type Shape,
  type Shaped,
  text,
} from '@/core/replies/shapes';
import { chatItem } from '@/modules/messaging/replies';
import { coupon } from '@/modules/wallet/coupons';

const either =
  <One, Other>(one: Shape<One>, other: Shape<Other>): Shape<One | Other> =>
  (given) =>
    one(given) ?? other(given);

const person = { firstname: optional(text), middlename: optional(text), lastname: optional(text) };

const product = {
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

/** A medicine, with what the pharmacist made of it, or a laboratory test. */
const itemFields = {
  ...product,
  remarks: optional(text),
  matchType: optional(text),
  targetProduct: optional(recordOf(product)),
  isAdded: optional(flag),
  testId: optional(id),
  title: optional(text),
  /** Of a test that was read from a doctor's request. */
  brvId: optional(id),
  provider: optional(text),
  HPERegSRP: optional(number),
  hpTestCode: optional(id),
  HPESpecialTest: optional(flag),
};
const item = recordOf(itemFields);

const prescription = recordOf({
  uploadid: optional(id),
  token: optional(id),
  source: optional(text),
  prescriptionname: optional(text),
  /** False where the whole file is ordered. */
  partial: optional(flag),
  remarks: optional(text),
  orderData: optional(listOf(item)),
});

const idPicture = recordOf({ itemtype: optional(text), uploadid: id, filename: optional(text) });
const idSet = recordOf({ setid: optional(id), setname: optional(text), ids: optional(listOf(idPicture)) });

/** Older orders name the pictures of discount IDs by their upload ids. */
const discountIDs = listOf(either(idSet, id));

/** In a medicine order an item; in a laboratory order a patient with the tests. */
const entry = recordOf({
  ...itemFields,
  ...person,
  birthdate: optional(instant),
  gender: optional(number),
  ids: optional(listOf(id)),
  prescriptions: optional(listOf(prescription)),
  orderData: optional(listOf(item)),
  referringDoctors: optional(listOf(recordOf({ doctorname: optional(text), hpdoctorcode: optional(id) }))),
});

const chosenBranch = recordOf({
  branchName: optional(text),
  address: optional(text),
  officeHours: optional(text),
  lat: optional(number),
  long: optional(number),
});

const amounts = {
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
  /** The account that ordered, and the patient record if it was for one. */
  accountid: optional(id),
  token: optional(id),
  /** By the table of the order's kind. */
  status: optional(number),
  ...person,
  mobilenumber: optional(text),
  address: optional(
    recordOf({
      roomnumber: optional(text),
      buildingname: optional(text),
      street: optional(text),
      city: optional(text),
    }),
  ),
  locationid: optional(id),
  locationconfirmed: optional(flag),
  fulfillmentmode: optional(text),
  orderData: optional(listOf(entry)),
  prescriptions: optional(listOf(prescription)),
  ids: optional(discountIDs),
  files: optional(listOf(id)),
  coupons: optional(listOf(coupon)),
  opt_in: optional(recordOf({ rezodir: optional(flag) })),
  remarks: optional(text),
  ...amounts,
  amount: optional(number),
  deliveryfee: optional(number),
  fees: optional(number),
  paymenttype: optional(text),
  paymentstatus: optional(text),
  paymentlink: optional(text),
  paymentoptions: optional(recordOf({ gcash: optional(recordOf({ paymentlink: optional(text) })) })),
  deliverylink: optional(text),
  cancelreason: optional(text),
  cancellationreason: optional(text),
  reason: optional(text),
  /** The newest of the order's chat. */
  lastOrderMessage: optional(chatItem),
  lastMessageDate: optional(instant),
  surveyinfo: optional(recordOf({ surveyid: id, status: optional(number) })),
  /** A record in express bookings; else the branch's id, or "HOMESERVICE". */
  selectedBranch: optional(either(chosenBranch, id)),
  branchName: optional(text),
  availmentid: optional(id),
  loaId: optional(id),
  hpEndorsementId: optional(id),
  /** It goes back as it came when the order is priced: mostly in milliseconds. */
  timeOfAppointment: optional(either(number, text)),
  timeslotdesc: optional(text),
  /** The medical technologist who comes to the home. */
  staff: optional(recordOf({ title: optional(text), ...person })),
};

const order = recordOf(orderFields);

export type OrderRecord = Shaped<typeof order>;
export type OrderedItem = Shaped<typeof item>;
export type OrderPrescription = Shaped<typeof prescription>;

export const ordersReply = recordOf({ result: success, orders: listOf(order) });

/** A refusal has status 200 too; only an order has this date. */
export const orderReply = recordOf({ ...orderFields, daterequested: instant });

const placed = { orderid: optional(id), daterequested: optional(instant), status: optional(number) };

export const placedReply = recordOf({ result: success, ...placed });

export type PlacedOrder = Omit<Shaped<typeof placedReply>, 'result'> & { result: number };

/** The laboratory's bookings and prices succeed with any result above 0. */
const positive: Shape<number> = (given) => {
  const result = number(given);
  return result !== undefined && result > 0 ? result : undefined;
};

export const bookedReply = recordOf({ result: positive, ...placed });
export const feesReply = recordOf({ result: positive, ...amounts, total: optional(number) });

export type OrderFees = Shaped<typeof feesReply>;
