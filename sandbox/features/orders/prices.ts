import { toCentavos } from '../../money.ts';
import { labTests } from '../../samples/labTests.ts';
import { findMedicine, type Medicine } from '../../samples/medicines.ts';
import type { Entry, Order } from './OrderBook.ts';

const sum = (amounts: number[]) => toCentavos(amounts.reduce((total, amount) => total + amount, 0));

/** Senior citizens and persons with disability pay no VAT of 12%, and a fifth less of the rest. */
function discountsOn(pesos: number) {
  const vatdiscount = toCentavos(pesos - pesos / 1.12);
  return { vatdiscount, salesdiscount: toCentavos((pesos - vatdiscount) * 0.2) };
}

/** The tests of a patient: those chosen, and those read from lab requests. */
const testsOf = ({ orderData = [], prescriptions = [] }: Entry) => [
  ...orderData,
  ...prescriptions.flatMap((request) => request.orderData ?? []),
];

/** The catalogue's own record of a test that an order names. */
const listed = ({ testId, hpTestCode }: Entry) =>
  labTests.find((test) => (testId ? test.testId === testId : hpTestCode && test.hpTestCode === hpTestCode));

/** Puts the catalogue's prices in the place of those that came with the tests. */
export function correctPrices(patients: Entry[]): void {
  for (const test of patients.flatMap(testsOf)) {
    const { unitPrice = 0, HPERegSRP = 0 } = listed(test) ?? {};
    Object.assign(test, { unitPrice, HPERegSRP });
  }
}

/** The laboratory looks up by name what could not be read from a request. */
export function matchTests(patients: Entry[]): void {
  for (const test of patients.flatMap(testsOf).filter((one) => !listed(one))) {
    test.hpTestCode = labTests.find(({ name }) => name === test.name)?.hpTestCode ?? undefined;
  }
}

/** What tests cost at home or at a branch. One that the laboratory has yet to price counts as nothing. */
export function labPrices(patients: Entry[], atHome: boolean, isReviewed = false) {
  const priceOf = (entry: Entry) => {
    const test = listed(entry);
    if (atHome) return test?.unitPrice ?? 0;
    return test?.hpTestCode && (isReviewed || !test.HPESpecialTest) ? test.HPERegSRP : 0;
  };
  const costOf = (some: Entry[]) => sum(some.flatMap(testsOf).map(priceOf));
  const subtotal = costOf(patients);
  const { vatdiscount, salesdiscount } = discountsOn(costOf(patients.filter(({ ids }) => ids?.length)));
  const fees = { homeservicefee: atHome ? 350 : 0, transpofee: atHome ? 150 : 0 };
  const total = sum([subtotal, -vatdiscount, -salesdiscount, fees.homeservicefee, fees.transpofee]);
  return { subtotal, vatdiscount, salesdiscount, ...fees, total };
}

/** Without the generic name: the brands here hold it, and an order's line joins the two. */
export const itemOf = ({ profileid, brandname, formname, dosage, maxprice }: Medicine, quantity: number) => ({
  profileid,
  brandname,
  formname,
  dosage,
  quantity,
  unitPrice: maxprice ?? 0,
});

export const itemsOf = ({ orderData = [], prescriptions = [] }: Order): Entry[] => [
  ...prescriptions.flatMap((prescription) => prescription.orderData ?? []),
  ...orderData,
];

/** What the pharmacist asks for a product that the catalogue has no price for. */
const counterPrice = 25;

/** The pharmacist reads a line from each file that was ordered whole, and puts a product against every new line. */
export function matchItems(order: Order): void {
  for (const file of order.prescriptions ?? []) {
    const { partial, orderData = [] } = file;
    const isRead = orderData.some(({ matchType }) => matchType);
    if (!isRead && (partial === false || !orderData.length))
      file.orderData = [...orderData, { ...itemOf(findMedicine('Losartan'), 30), isAdded: true }];
  }
  for (const item of itemsOf(order).filter(({ matchType }) => !matchType)) {
    const { name, brandname = name, genericname, formname, dosage, unitPrice, remarks = '' } = item;
    // In the order form it is written, as in "10 tablets".
    const quantity = item.quantity ?? (Number.parseInt(remarks, 10) || 1);
    const product = { brandname, genericname, formname, dosage, quantity, unitPrice: unitPrice || counterPrice };
    Object.assign(item, {
      matchType: item.isAdded ? 'added' : 'matched',
      targetProduct: { ...product, discountedSeniorPWD: !!order.ids?.length },
    });
  }
}

/** What an order of medicines says before its bill. */
export const openPrices = { subtotal: 0, vatdiscount: 0, salesdiscount: 0, deliveryfee: 0, fees: 0, amount: 0 };

export function medicinePrices(order: Order) {
  const supplied = itemsOf(order).filter(({ matchType }) => matchType !== 'unavailable');
  const subtotal = sum(
    supplied.map((item) => item.targetProduct ?? item).map(({ unitPrice = 0, quantity = 1 }) => unitPrice * quantity),
  );
  const { vatdiscount, salesdiscount } = discountsOn(order.ids?.length ? subtotal : 0);
  const isFree = order.fulfillmentmode === 'pickup' || !supplied.length || subtotal >= 1500;
  const deliveryfee = isFree ? 0 : 79;
  const amount = sum([subtotal, -vatdiscount, -salesdiscount, deliveryfee]);
  return { subtotal, vatdiscount, salesdiscount, deliveryfee, fees: 0, amount };
}
