import { success } from '@/core/schemas/results';
import {
  defaultIfMissing,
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
} from '@/core/schemas/schema';
import { couponSchema } from '@/modules/wallet/programmeCoupons';

const nameFields = { name: optional(text), name_generic: optional(text), type: optional(text), dosage: optional(text) };

/** `infoid` is the type of information, such as the product's picture. */
const productInfoSchema = objectOf({
  infoid: number,
  details: fallback(listOf(objectOf({ image: optional(text) })), []),
});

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
  /** Only 0 means that the product needs no prescription. */
  isRx: optional((value) => number(value === false ? 0 : value)),
  detailedinfo: optional(listOf(productInfoSchema)),
});

/** An item without `profileid` and `catalogid` isn't in the catalogue. For example, the patient has typed its name. */
const itemFields = { profileid: optional(id), catalogid: optional(id), ...nameFields, quantity: optional(number) };

const basketItemSchema = objectOf({
  itemid: optional(id),
  ...itemFields,
  profileObject: optional(medicineProfileSchema),
  unitPrice: optional(number),
  orderitemtype: optional(text),
});

const prescriptionSchema = objectOf({
  prescriptionid: id,
  prescriptionname: optional(text),
  /** "brv" if a doctor has sent the prescription, "custom" if the file is from the patient's phone. */
  source: optional(text),
  uploadid: optional(id),
  token: optional(id),
  partial: optional(flag),
  remarks: optional(text),
  coupons: optional(listOf(couponSchema)),
  /** An empty list means that the patient orders everything in the prescription file. */
  items: fallback(listOf(basketItemSchema), []),
});

const basketSchema = objectOf({
  accountid: optional(id),
  checkoutdate: optional(instant),
  datemodified: optional(instant),
  datecreated: optional(instant),
  active: optional(flag),
  baskettype: optional(number),
  prescriptions: defaultIfMissing(listOf(prescriptionSchema), []),
  nonprescription: defaultIfMissing(listOf(basketItemSchema), []),
});

const breakdownLineSchema = objectOf({ ...itemFields, originalQuantity: optional(number) });

export type MedicineProfile = Infer<typeof medicineProfileSchema>;
export type BasketItem = Infer<typeof basketItemSchema>;
export type BasketPrescription = Infer<typeof prescriptionSchema>;
export type BasketRecord = Infer<typeof basketSchema>;
/** A medicine in a doctor's prescription. */
export type BreakdownLine = Infer<typeof breakdownLineSchema>;

/** `basket` can be missing until the patient adds the first item. */
export const basketResponseSchema = objectOf({ result: success, basket: (value) => basketSchema(value ?? {}) });

/** `prescriptionid` is missing if the basket already contains the prescription. */
export const prescriptionResponseSchema = objectOf({ result: success, prescriptionid: optional(id) });

/**
 * An invalid list of medicines (`data`) becomes empty, because the patient can order the whole prescription without the
 * list.
 */
export const breakdownResponseSchema = objectOf({
  result: success,
  prescription: objectOf({ data: fallback(listOf(breakdownLineSchema), []) }),
});
