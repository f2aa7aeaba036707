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
  /** The attached lab requests. The laboratory's staff read each request, and add its tests as `orderData`. */
  prescriptions?: { uploadid?: string; orderData?: Test[] }[];
  /** The tests that were selected from the catalogue. */
  orderData?: Test[];
};

/** A booking of tests at a branch of the laboratory. The booking has no status until it is sent. */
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
  isPricePending?: boolean;
  pendingPriceText?: string;
};

const statusesWithPendingPrices: number[] = Object.values(statusCodes).filter((status) => {
  const isCancelled = status < 0 && status !== statusCodes.REFUNDED;
  return status === statusCodes.PENDING || isCancelled;
});

/** A placeholder for the tests in attached lab requests, until the laboratory's staff have entered these tests. */
const unprocessedLabRequestRow: Row = {
  label: 'Other Lab Tests',
  isPricePending: true,
  pendingPriceText: 'To be determined\nupon confirmation',
};

type TestRows = { rows: Row[]; hasPendingPrices: boolean };

const getPatientTests = ({ prescriptions: labRequests = [], orderData: catalogueTests = [] }: Patient): Test[] => {
  const requestedTests = labRequests.flatMap((labRequest) => labRequest.orderData ?? []);
  return [...requestedTests, ...catalogueTests];
};

const hasFixedPrice = ({ hpTestCode, HPESpecialTest, HPERegSRP: price = 0 }: Test) =>
  !!hpTestCode && !HPESpecialTest && price > 0;

/** A test that several patients take has one row, with its quantity. */
export function createTestRows(booking: ExpressBooking): TestRows {
  const { status, orderData: patients = [] } = booking;
  const canPricesBePending = !status || statusesWithPendingPrices.includes(status);
  const isPricePending = (test: Test) => canPricesBePending && !hasFixedPrice(test);

  const tests = patients.flatMap(getPatientTests);
  const rowsByKey = new Map<string | undefined, Row & { quantity: number }>();
  for (const test of tests) {
    const testKey = test.testId || test.brvId || test.name;
    const existingRow = rowsByKey.get(testKey);
    if (existingRow) {
      rowsByKey.set(testKey, { ...existingRow, quantity: existingRow.quantity + 1 });
    } else {
      rowsByKey.set(testKey, {
        label: test.name ?? '',
        amount: test.HPERegSRP,
        isPricePending: isPricePending(test),
        quantity: 1,
      });
    }
  }
  const testRows = [...rowsByKey.values()].sort(compareLabels);

  if (hasUnprocessedLabRequest(booking)) {
    return { rows: [...testRows, unprocessedLabRequestRow], hasPendingPrices: true };
  }
  return { rows: testRows, hasPendingPrices: tests.some(isPricePending) };
}

/** Whether the laboratory's staff still have to enter the tests of a lab request. */
function hasUnprocessedLabRequest({ status, orderData: patients = [] }: ExpressBooking): boolean {
  const isUnderReview = !status || status === statusCodes.PENDING;
  const labRequests = patients.flatMap(({ prescriptions = [] }) => prescriptions);
  return isUnderReview && labRequests.some(({ orderData: enteredTests }) => !enteredTests?.length);
}

function compareLabels(a: Row, b: Row): number {
  if (a.label === b.label) return 0;
  return a.label > b.label ? 1 : -1;
}
