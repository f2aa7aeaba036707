import { HPEStatusCodes as s } from '@/modules/orders/constants';

type Test = {
  testId?: string;
  brvId?: string;
  name?: string;
  HPERegSRP?: number;
  hpTestCode?: string;
  HPESpecialTest?: boolean;
};

/** An order, or a booking that is about to be sent and has no status yet. */
export type ExpressBooking = {
  orderid?: string;
  status?: number;
  amount?: number;
  subtotal?: number;
  vatdiscount?: number;
  salesdiscount?: number;
  orderData?: { prescriptions?: { uploadid?: string; orderData?: Test[] }[]; orderData?: Test[] }[];
};

export type Row = {
  label: string;
  amount?: number;
  quantity?: number;
  asDiscount?: boolean;
  /** The laboratory has yet to name the price. */
  tbd?: boolean;
  tbdText?: string;
};

const beforePricing: number[] = Object.values(s).filter((one) => one === s.PENDING || (one < 0 && one !== s.REFUNDED));

const hpeStatusSupportsTBD = (status?: number): boolean => !status || beforePricing.includes(status);

const unreadRequests: Row = { label: 'Other Lab Tests', tbd: true, tbdText: 'To be determined\nupon confirmation' };

/** A row for each test, from lab requests and from the catalogue, and whether any price is still open. */
export function testRowsOf({ status, orderData: patients = [] }: ExpressBooking): { rows: Row[]; hasTBD: boolean } {
  const isOpen = ({ hpTestCode, HPESpecialTest, HPERegSRP = 0 }: Test) =>
    hpeStatusSupportsTBD(status) && (!hpTestCode || !!HPESpecialTest || HPERegSRP <= 0);
  const tests = patients.flatMap(({ prescriptions = [], orderData = [] }) => [
    ...prescriptions.flatMap((request) => request.orderData ?? []),
    ...orderData,
  ]);

  const byKey = new Map<string | undefined, Row>();
  for (const test of tests) {
    const key = test.testId || test.brvId || test.name;
    const row = byKey.get(key) ?? { label: test.name ?? '', amount: test.HPERegSRP, tbd: isOpen(test) };
    byKey.set(key, { ...row, quantity: (row.quantity ?? 0) + 1 });
  }
  const rows = [...byKey.values()].sort(
    (one, other) => Number(one.label > other.label) - Number(one.label < other.label),
  );

  const hasUnread =
    (!status || status === s.PENDING) &&
    patients.some(({ prescriptions = [] }) => prescriptions.some((request) => !request.orderData?.length));
  return { rows: hasUnread ? [...rows, unreadRequests] : rows, hasTBD: hasUnread || tests.some(isOpen) };
}
