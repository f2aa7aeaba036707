import { toCentavos } from '../../money.ts';
import { labTests } from '../../samples/labTests.ts';
import { findMedicine, type Medicine } from '../../samples/medicines.ts';
import type { Order, OrderEntry } from './orderStore.ts';

const vatRate = 0.12;
const discountRate = 0.2;
const feeAmounts = { homeService: 350, transport: 150, delivery: 79 };

const addUp = (amounts: number[]) => toCentavos(amounts.reduce((total, amount) => total + amount, 0));

/** Senior citizens and persons with disabilities pay no VAT, and get a discount on the price without VAT. */
function calculateDiscounts(price: number) {
  const vatdiscount = toCentavos(price - price / (1 + vatRate));
  const salesdiscount = toCentavos((price - vatdiscount) * discountRate);
  return { vatdiscount, salesdiscount };
}

/** Returns the tests that the patient has chosen, and the tests from the patient's lab requests. */
function getTestsOfPatient({ orderData: chosenTests = [], prescriptions: labRequests = [] }: OrderEntry) {
  const requestedTests = labRequests.flatMap((labRequest) => labRequest.orderData ?? []);
  return [...chosenTests, ...requestedTests];
}

/** Finds an ordered test in the laboratory's catalogue. */
const findCatalogueTest = ({ testId, hpTestCode }: OrderEntry) =>
  labTests.find((labTest) => (testId ? labTest.testId === testId : hpTestCode && labTest.hpTestCode === hpTestCode));

/** Replaces the prices in the request with the prices of the catalogue. */
export function correctTestPrices(patients: OrderEntry[]): void {
  for (const orderedTest of patients.flatMap(getTestsOfPatient)) {
    const { unitPrice = 0, HPERegSRP = 0 } = findCatalogueTest(orderedTest) ?? {};
    orderedTest.unitPrice = unitPrice;
    orderedTest.HPERegSRP = HPERegSRP;
  }
}

/**
 * Finds the codes of tests by their names if a lab request didn't contain the codes. A real laboratory does this by
 * hand.
 */
export function findMissingTestCodes(patients: OrderEntry[]): void {
  const unknownTests = patients.flatMap(getTestsOfPatient).filter((orderedTest) => !findCatalogueTest(orderedTest));
  for (const unknownTest of unknownTests) {
    const testWithSameName = labTests.find(({ name }) => name === unknownTest.name);
    unknownTest.hpTestCode = testWithSameName?.hpTestCode ?? undefined;
  }
}

type LabPriceOptions = {
  /** Whether a technologist comes to the patient's home. */
  isAtHome: boolean;
  /** Whether the laboratory has checked the order. Until then, special tests at a branch have no price. */
  isReviewed?: boolean;
};

/** Calculates the price of the tests of all patients. */
export function calculateLabPrices(patients: OrderEntry[], { isAtHome, isReviewed = false }: LabPriceOptions) {
  const getTestPrice = (orderedTest: OrderEntry) => {
    const catalogueTest = findCatalogueTest(orderedTest);
    if (isAtHome) return catalogueTest?.unitPrice ?? 0;
    if (!catalogueTest?.hpTestCode) return 0;
    const hasPrice = isReviewed || !catalogueTest.HPESpecialTest;
    return hasPrice ? catalogueTest.HPERegSRP : 0;
  };
  const addUpTests = (testedPatients: OrderEntry[]) =>
    addUp(testedPatients.flatMap(getTestsOfPatient).map(getTestPrice));

  const subtotal = addUpTests(patients);
  const patientsWithDiscount = patients.filter(({ ids }) => ids?.length);
  const { vatdiscount, salesdiscount } = calculateDiscounts(addUpTests(patientsWithDiscount));
  const homeservicefee = isAtHome ? feeAmounts.homeService : 0;
  const transpofee = isAtHome ? feeAmounts.transport : 0;
  const total = addUp([subtotal, -vatdiscount, -salesdiscount, homeservicefee, transpofee]);
  return { subtotal, vatdiscount, salesdiscount, homeservicefee, transpofee, total };
}

/** Creates an item of a medicine order. Omits the generic name, because the sample brand names contain it. */
export const createOrderItem = ({ profileid, brandname, formname, dosage, maxprice }: Medicine, quantity: number) => ({
  profileid,
  brandname,
  formname,
  dosage,
  quantity,
  unitPrice: maxprice ?? 0,
});

/** Returns the items of a medicine order. The items from prescriptions come first. */
export function getOrderItems({ orderData: otherItems = [], prescriptions = [] }: Order): OrderEntry[] {
  const prescribedItems = prescriptions.flatMap((prescription) => prescription.orderData ?? []);
  return [...prescribedItems, ...otherItems];
}

/** The price of products that have no price in the catalogue. */
const defaultPrice = 25;

/**
 * Does the pharmacist's work: adds an item to each prescription that was ordered as a whole file, and chooses a product
 * for each item that has none.
 */
export function matchProducts(order: Order): void {
  for (const prescription of order.prescriptions ?? []) {
    const { partial: isPartial, orderData: items = [] } = prescription;
    const isAlreadyMatched = items.some(({ matchType }) => matchType);
    const isOrderedAsFile = isPartial === false || !items.length;
    if (isOrderedAsFile && !isAlreadyMatched) {
      const addedItem = { ...createOrderItem(findMedicine('Losartan'), 30), isAdded: true };
      prescription.orderData = [...items, addedItem];
    }
  }

  const unmatchedItems = getOrderItems(order).filter(({ matchType }) => !matchType);
  for (const item of unmatchedItems) {
    const { name, brandname = name, genericname, formname, dosage, unitPrice, remarks = '' } = item;
    // In the order form, patients type the quantity as text, such as "10 tablets".
    const quantity = item.quantity ?? (Number.parseInt(remarks, 10) || 1);
    item.matchType = item.isAdded ? 'added' : 'matched';
    item.targetProduct = {
      brandname,
      genericname,
      formname,
      dosage,
      quantity,
      unitPrice: unitPrice || defaultPrice,
      discountedSeniorPWD: Boolean(order.ids?.length),
    };
  }
}

/** The prices of a medicine order before the pharmacist has calculated them. */
export const unknownMedicinePrices = {
  subtotal: 0,
  vatdiscount: 0,
  salesdiscount: 0,
  deliveryfee: 0,
  fees: 0,
  amount: 0,
};

const minimumForFreeDelivery = 1500;

export function calculateMedicinePrices(order: Order) {
  const availableItems = getOrderItems(order).filter(({ matchType }) => matchType !== 'unavailable');
  const products = availableItems.map((item) => item.targetProduct ?? item);
  const subtotal = addUp(products.map(({ unitPrice = 0, quantity = 1 }) => unitPrice * quantity));
  const hasDiscount = Boolean(order.ids?.length);
  const { vatdiscount, salesdiscount } = calculateDiscounts(hasDiscount ? subtotal : 0);
  const isDeliveryFree =
    order.fulfillmentmode === 'pickup' || !availableItems.length || subtotal >= minimumForFreeDelivery;
  const deliveryfee = isDeliveryFree ? 0 : feeAmounts.delivery;
  const amount = addUp([subtotal, -vatdiscount, -salesdiscount, deliveryfee]);
  return { subtotal, vatdiscount, salesdiscount, deliveryfee, fees: 0, amount };
}
