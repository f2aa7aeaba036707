import { success } from '@/core/schemas/results';
import {
  fallback,
  flag,
  type Infer,
  id,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  type Schema,
  text,
} from '@/core/schemas/schema';

/** The partner laboratory's price and code for a test. Special tests have no fixed price. */
const partnerFields = { HPERegSRP: optional(number), hpTestCode: optional(id), HPESpecialTest: optional(flag) };

const testSchema = objectOf({
  testId: id,
  name: text,
  description: optional(text),
  /** The price of the test in a home visit. */
  unitPrice: optional(number),
  provider: optional(text),
  available: optional(flag),
  ...partnerFields,
});

/** `id`, `title` and `price` are for the app's list components. */
export type LabCatalogItem = Infer<typeof testSchema> & { id: string; title: string; price: number | undefined };

export const catalogResponseSchema = objectOf({ data: listOf(testSchema) });

const breakdownSchema = objectOf({
  tests: fallback(listOf(objectOf({ brvId: optional(id), name: optional(text), ...partnerFields })), []),
  brvTestIds: fallback(listOf(id), []),
  doctorid: fallback(id, ''),
  doctorname: fallback(text, ''),
  hpdoctorcode: optional(id),
});

/** The tests that the partner laboratory recognised in a doctor's lab request. */
export type LabRequestBreakdown = Infer<typeof breakdownSchema>;

const testsFoundResponseSchema = objectOf({ result: success, data: breakdownSchema });
const noTestsFoundResponseSchema = objectOf({ result: oneOf(-1) });

export const labRequestResponseSchema: Schema<LabRequestBreakdown> = (response) => {
  const hasNoTests = !!noTestsFoundResponseSchema(response);
  return hasNoTests ? breakdownSchema({}) : testsFoundResponseSchema(response)?.data;
};
