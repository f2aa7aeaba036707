import { HPEStatusCodes as statusCodes } from '@/modules/orders/constants';

type Test = {
  testId?: string;
  brvId?: string;
  name?: string;
  HPERegSRP?: number;
  hpTestCode?: string;
  HPESpecialTest?: boolean;
};

type Patient = {
  /** The lab requests, with the tests that the laboratory has found in them. */
  prescriptions?: { uploadid?: string; orderData?: Test[] }[];
  /** The tests that were selected from the catalogue. */
  orderData?: Test[];
};

/** An express booking. The booking has no status until it is sent. */
export type ExpressBooking = {
  orderid?: string;
  status?: number;
  amount?: number;
  subtotal?: number;
  vatdiscount?: number;
  salesdiscount?: number;
  orderData?: Patient[];
};

export type Row = {
  label: string;
  amount?: number;
  quantity?: number;
  isDiscount?: boolean;
  /** True until the laboratory has set the price. */
  isUnpriced?: boolean;
  unpricedText?: string;
};

/** In these statuses, the laboratory may not have set all prices. */
const unpricedStatuses: number[] = Object.values(statusCodes).filter((status) => {
  const isCancelled = status < 0 && status !== statusCodes.REFUNDED;
  return status === statusCodes.PENDING || isCancelled;
});

/** Represents the tests in all lab requests that the laboratory hasn't read yet. */
const unreadTestsRow: Row = {
  label: 'Other Lab Tests',
  isUnpriced: true,
  unpricedText: 'To be determined\nupon confirmation',
};

type TestRows = { rows: Row[]; hasUnpricedTests: boolean };

const getPatientTests = ({ prescriptions: labRequests = [], orderData: catalogueTests = [] }: Patient): Test[] => {
  const requestedTests = labRequests.flatMap((labRequest) => labRequest.orderData ?? []);
  return [...requestedTests, ...catalogueTests];
};

const hasFixedPrice = ({ hpTestCode, HPESpecialTest, HPERegSRP: price = 0 }: Test) =>
  !!hpTestCode && !HPESpecialTest && price > 0;

/** Returns a row for each test of a booking. If several patients take the same test, the test has only one row. */
export function createTestRows({ status, orderData: patients = [] }: ExpressBooking): TestRows {
  const canPricesBeMissing = !status || unpricedStatuses.includes(status);
  const isUnpriced = (test: Test) => canPricesBeMissing && !hasFixedPrice(test);

  const tests = patients.flatMap(getPatientTests);
  const rowsByKey = new Map<string | undefined, Row & { quantity: number }>();
  for (const test of tests) {
    const testKey = test.testId || test.brvId || test.name;
    const newRow = { label: test.name ?? '', amount: test.HPERegSRP, isUnpriced: isUnpriced(test), quantity: 0 };
    const row = rowsByKey.get(testKey) ?? newRow;
    rowsByKey.set(testKey, { ...row, quantity: row.quantity + 1 });
  }
  const rows = [...rowsByKey.values()].sort(compareLabels);

  // The laboratory reads the lab requests during its review.
  const isUnderReview = !status || status === statusCodes.PENDING;
  const labRequests = patients.flatMap(({ prescriptions = [] }) => prescriptions);
  const hasUnreadLabRequest = isUnderReview && labRequests.some(({ orderData: foundTests }) => !foundTests?.length);
  if (hasUnreadLabRequest) return { rows: [...rows, unreadTestsRow], hasUnpricedTests: true };
  return { rows, hasUnpricedTests: tests.some(isUnpriced) };
}

function compareLabels(a: Row, b: Row): number {
  if (a.label === b.label) return 0;
  return a.label > b.label ? 1 : -1;
}
