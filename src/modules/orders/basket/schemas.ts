import { success } from '@/core/schemas/results';
import {
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { couponSchema } from '@/modules/wallet/coupons';

const nameFields = { name: optional(text), name_generic: optional(text), type: optional(text), dosage: optional(text) };

/** `infoid` is the kind of information, such as the product's picture. */
const productInfo = objectOf({ infoid: number, details: fallback(listOf(objectOf({ image: optional(text) })), []) });

export const medicineProfileSchema = objectOf({
  profileid: optional(id),
  ...nameFields,
  brandname: optional(text),
  genericname: optional(text),
  formname: optional(text),
  newdosage: optional(text),
  packaging: optional(text),
  /** The price per unit. Missing or 0 until a pharmacist sets it. */
  maxprice: optional(number),
  /** 0 if the product is sold without a prescription. With any other value, or none, it needs a prescription. */
  isRx: optional((value) => number(value === false ? 0 : value)),
  detailedinfo: optional(listOf(productInfo)),
});

/** An item without either id was typed by the patient or is not in the catalogue. */
const itemFields = { profileid: optional(id), catalogid: optional(id), ...nameFields, quantity: optional(number) };

const basketItem = objectOf({
  itemid: optional(id),
  ...itemFields,
  profileObject: optional(medicineProfileSchema),
  unitPrice: optional(number),
  orderitemtype: optional(text),
});

const prescription = objectOf({
  prescriptionid: id,
  prescriptionname: optional(text),
  /** "brv" from a doctor, "custom" from the patient's phone. */
  source: optional(text),
  uploadid: optional(id),
  token: optional(id),
  partial: optional(flag),
  remarks: optional(text),
  coupons: optional(listOf(couponSchema)),
  /** Without items, the patient orders everything in the prescription file. */
  items: fallback(listOf(basketItem), []),
});

const basket = objectOf({
  accountid: optional(id),
  checkoutdate: optional(instant),
  datemodified: optional(instant),
  datecreated: optional(instant),
  active: optional(flag),
  baskettype: optional(number),
  prescriptions: withDefault(listOf(prescription), []),
  nonprescription: withDefault(listOf(basketItem), []),
});

const breakdownLine = objectOf({ ...itemFields, originalQuantity: optional(number) });

export type MedicineProfile = Infer<typeof medicineProfileSchema>;
export type BasketItem = Infer<typeof basketItem>;
export type BasketPrescription = Infer<typeof prescription>;
export type BasketRecord = Infer<typeof basket>;
/** A medicine in a doctor's prescription. */
export type BreakdownLine = Infer<typeof breakdownLine>;

/** `basket` can be missing until the patient adds the first item. */
export const basketResponseSchema = objectOf({ result: success, basket: (value) => basket(value ?? {}) });

/** `prescriptionid` is missing if the basket already contains the prescription. */
export const prescriptionResponseSchema = objectOf({ result: success, prescriptionid: optional(id) });

/** `data` may be no list. The patient can then still order the whole prescription file. */
export const breakdownResponseSchema = objectOf({
  result: success,
  prescription: objectOf({ data: fallback(listOf(breakdownLine), []) }),
});
