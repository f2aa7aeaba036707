import { success } from '@/core/replies/results';
import { flag, id, listOf, number, oneOf, optional, or, recordOf, type Shaped, text } from '@/core/replies/shapes';

/** What the partner laboratory says of a test. */
const atPartner = { HPERegSRP: optional(number), hpTestCode: optional(id), HPESpecialTest: optional(flag) };

const test = recordOf({
  testId: id,
  name: text,
  description: optional(text),
  /** At home. */
  unitPrice: optional(number),
  provider: optional(text),
  available: optional(flag),
  ...atPartner,
});

/** A test with the three fields that every list of the app reads. */
export type LabCatalogItem = Shaped<typeof test> & { id: string; title: string; price: number | undefined };

export const catalogReply = recordOf({ data: listOf(test) });

const breakdown = recordOf({
  tests: or(listOf(recordOf({ brvId: optional(id), name: optional(text), ...atPartner })), []),
  brvTestIds: or(listOf(id), []),
  doctorid: or(id, ''),
  doctorname: or(text, ''),
  hpdoctorcode: optional(id),
});

/** The partner laboratory's reading of a doctor's request. */
export type LabRequestBreakdown = Shaped<typeof breakdown>;

const found = recordOf({ result: success, data: breakdown });
const nothingFound = recordOf({ result: oneOf(-1) });

export const breakdownReply = (given: unknown): LabRequestBreakdown | undefined =>
  nothingFound(given) ? breakdown({}) : found(given)?.data;
