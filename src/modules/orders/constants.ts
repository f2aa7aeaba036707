import { toObjectEnum } from '@/core/values';

export { defaultPharmacies } from './partners/constants';

/**
 * The statuses of medicine orders and of lab requests to the partner laboratory. The back end defines the codes. A
 * negative code means that the order has failed or was cancelled.
 */
export const statusCodes = {
  FAILED: -99,
  FAILED_TO_PAY: -12,
  EXPIRED: -10,
  OUTOFSTOCK: -7,
  CANCELLED: -6,
  FAILED_PAYMENT: -5,
  FAILED_DELIVERY: -4,
  AREA_NOT_SERVICEABLE: -3,
  CONTACT_CANECLLATION: -2,
  FAILED_TO_CONTACT: -1,
  PENDING: 1,
  PROCESSING: 2,
  FOR_FOLLOW_UP: 3,
  CONFIRMED: 4,
  DELIVERING: 5,
  FULFILLED: 6,
  PROC_FAILED_DELIVERY: 7,
  AWAITING_PAYMENT: 8,
  PHARMACIST_ASSIGNED: 11,
  ALL: 99,
} as const;

export type OrderStatus = Exclude<(typeof statusCodes)[keyof typeof statusCodes], typeof statusCodes.ALL>;

/**
 * The statuses of laboratory visits at the patient's home. Some codes have a different meaning here than in
 * `statusCodes` and `HPEStatusCodes`.
 */
export const OT_homeservicelabsStatusCodes = {
  MEDTECH_ON_THE_WAY: 10,
  AWAITING_RESULTS: 9,
  AWAITING_PAYMENT: 8,
  COMPLETED: 6,
  CONFIRMED: 4,
  PENDING: 1,
  CANCELLED__UNRESPONSIVE: -1,
  CANCELLED__CHANGEOFMIND: -2,
  CANCELLED__PATIENTSFAULT: -8,
  CANCELLED__MEDTECHSFAULT: -9,
  CANCELLED__TOBEREFUNDED: -10,
  REFUNDED: -11,
} as const;

export type HomeServiceStatus = (typeof OT_homeservicelabsStatusCodes)[keyof typeof OT_homeservicelabsStatusCodes];

/** @alias */
export const PC_vxhomeservicelabsStatusCodes = OT_homeservicelabsStatusCodes;

/** The statuses of bookings at a laboratory branch. */
export const HPEStatusCodes = {
  AWAITING_PAYMENT: 8,
  COMPLETED: 6,
  CONFIRMED: 4,
  PENDING: 1,
  CANCELLED: -2,
  REFUNDED: -11,
  FAILED: -99,
  FAILED_TO_PAY: -12,
  EXPIRED: -10,
  OUTOFSTOCK: -7,
  FAILED_PAYMENT: -5,
  FAILED_DELIVERY: -4,
  AREA_NOT_SERVICEABLE: -3,
  CONTACT_CANCELLATION: -2,
  FAILED_TO_CONTACT: -1,
} as const;

export type ExpressStatus = (typeof HPEStatusCodes)[keyof typeof HPEStatusCodes];

/** The negative codes, which mean that the order has failed or was cancelled. */
export type CancelledStatus<Status extends number> = {
  [Code in Status]: `${Code}` extends `-${string}` ? Code : never;
}[Status];

export const OrderPaymentTypes = toObjectEnum(['paymaya', 'cod', 'gcash', 'credit', 'paymentlink']);

export const OrderPaymentTypesNames: Partial<Record<string, string>> = {
  cod: 'Cash on Delivery',
  gcash: 'GCash',
  paymaya: 'PayMaya',
  credit: 'Credit Card',
};

export const OrderPaymentStatuses = toObjectEnum(['paid', 'unpaid']);

export const FulfillmentMode = toObjectEnum(['delivery', 'pickup']);

export const LabServiceTypes = { branch: 'Walkin', homeService: 'HomeService' } as const;

export const HomeServiceTimeSlots = {
  1: { timeslotid: '1', timeslotdesc: '6AM - 8AM' },
  2: { timeslotid: '2', timeslotdesc: '8AM - 10AM' },
  3: { timeslotid: '3', timeslotdesc: '10AM - 12PM' },
  4: { timeslotid: '4', timeslotdesc: '12PM - 2PM' },
} as const;

export type City = { name?: string; id?: string; region?: string; province?: string };

/** Matches a city if each field of the rule has the same value in the city. The cities in `__excluded` never match. */
export type AddressRule = City & { __excluded?: City[] };

/** The area to which Tessaline's own pharmacy delivers orders of the weight-management programme. */
export const DIDazedizuSaxendaQuery: AddressRule[] = [{ region: 'National Capital Region (NCR)' }];

/** The normal delivery area of Tessaline's own pharmacy. */
export const DIDazedizuQuery: AddressRule[] = [
  { region: 'National Capital Region (NCR)' },
  { province: 'Rizal' },
  { province: 'Laguna' },
  { province: 'Cavite' },
  { province: 'Bulacan' },
  { province: 'Cebu', __excluded: [{ name: 'City Of Toledo' }] },
];

export const NoSupportedPharmacy__PharmacyObject = { partnercode: '__NoSupportedPharmacy' };

/** The screen sets SENDING and ERROR. The other values are the `result` in the back end's response. */
export const sendingState = {
  SENDING: -9999999,
  ERROR: -6666666,
  SUCCESS: 1,
  EXCEED: -1,
  PARTNERCODE_NONEXIST: -2,
  REQUEST_FAILED: -3,
} as const;

/**
 * The types of pictures of a discount ID card. The types of the cards themselves, for senior citizens and persons with
 * disabilities (PWD), are in `DiscountType`.
 */
export const idTypes = toObjectEnum(['seniorid', 'booklet', 'idfront', 'idback', 'bookletfirst', 'bookletlast']);

/** To fetch the pictures of ID cards, the order screens send one request for each entry of this list. */
export const expectedIDTypes = [
  // A request without a type returns the account's ID cards.
  undefined,
  // A request with this type returns the front pictures of the order's patient record.
  idTypes.idfront,
];

export const sentOrderNotLoadedMessage = "Your order was sent, but it can't be shown yet.";
