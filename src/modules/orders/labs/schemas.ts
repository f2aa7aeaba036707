import { success } from '@/core/schemas/results';
import { fallback, flag, type Infer, id, listOf, number, objectOf, oneOf, optional, text } from '@/core/schemas/schema';

/** The partner laboratory's fields of a test. */
const partnerFields = { HPERegSRP: optional(number), hpTestCode: optional(id), HPESpecialTest: optional(flag) };

const test = objectOf({
  testId: id,
  name: text,
  description: optional(text),
  /** The price of the test in a home visit. */
  unitPrice: optional(number),
  provider: optional(text),
  available: optional(flag),
  ...partnerFields,
});

/** A test with the three fields that the app's list components need. */
export type LabCatalogItem = Infer<typeof test> & { id: string; title: string; price: number | undefined };

export const catalogResponseSchema = objectOf({ data: listOf(test) });

const breakdown = objectOf({
  tests: fallback(listOf(objectOf({ brvId: optional(id), name: optional(text), ...partnerFields })), []),
  brvTestIds: fallback(listOf(id), []),
  doctorid: fallback(id, ''),
  doctorname: fallback(text, ''),
  hpdoctorcode: optional(id),
});

/** The tests that the partner laboratory recognised in a doctor's lab request. */
export type LabRequestBreakdown = Infer<typeof breakdown>;

const successResponseSchema = objectOf({ result: success, data: breakdown });
const nothingFoundResponseSchema = objectOf({ result: oneOf(-1) });

export function createBreakdownResponseSchema(value: unknown): LabRequestBreakdown | undefined {
  const isNothingFound = !!nothingFoundResponseSchema(value);
  return isNothingFound ? breakdown({}) : successResponseSchema(value)?.data;
}
