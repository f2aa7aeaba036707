import { toCentavos } from '../../money.ts';
import { labTests } from '../../samples/labTests.ts';
import { findMedicine, type Medicine } from '../../samples/medicines.ts';
import type { Order, OrderedTest, OrderItem, TestedPatient } from './orderStore.ts';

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

function getTestsOfPatient({ orderData: chosenTests = [], prescriptions: labRequests = [] }: TestedPatient) {
  const requestedTests = labRequests.flatMap((labRequest) => labRequest.orderData ?? []);
  return [...chosenTests, ...requestedTests];
}

function findCatalogueTest({ testId, hpTestCode }: OrderedTest) {
  if (testId) return labTests.find((labTest) => labTest.testId === testId);
  return hpTestCode ? labTests.find((labTest) => labTest.hpTestCode === hpTestCode) : undefined;
}

/** Replaces the prices that the app has sent with those in the catalogue. */
export function correctTestPrices(patients: TestedPatient[]): void {
  for (const orderedTest of patients.flatMap(getTestsOfPatient)) {
    const { unitPrice = 0, HPERegSRP = 0 } = findCatalogueTest(orderedTest) ?? {};
    orderedTest.unitPrice = unitPrice;
    orderedTest.HPERegSRP = HPERegSRP;
  }
}

/** Finds missing test codes by the names of the tests. At a real laboratory, an employee does this. */
export function findMissingTestCodes(patients: TestedPatient[]): void {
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
  isCheckedByLab?: boolean;
};

export function calculateLabPrices(patients: TestedPatient[], { isAtHome, isCheckedByLab = false }: LabPriceOptions) {
  const getTestPrice = (orderedTest: OrderedTest) => {
    const catalogueTest = findCatalogueTest(orderedTest);
    if (isAtHome) return catalogueTest?.unitPrice ?? 0;
    // Tests without a code have no fixed price at branches.
    if (!catalogueTest?.hpTestCode) return 0;
    const { HPERegSRP: branchPrice, HPESpecialTest: isSpecialTest } = catalogueTest;
    // The laboratory sets the price of a special test when it checks the order.
    const isPriceUnknown = isSpecialTest && !isCheckedByLab;
    return isPriceUnknown ? 0 : branchPrice;
  };
  const addUpTestPrices = (testedPatients: TestedPatient[]) =>
    addUp(testedPatients.flatMap(getTestsOfPatient).map(getTestPrice));

  const subtotal = addUpTestPrices(patients);
  const patientsWithDiscount = patients.filter(({ ids: discountIDs }) => discountIDs?.length);
  const { vatdiscount, salesdiscount } = calculateDiscounts(addUpTestPrices(patientsWithDiscount));
  const homeservicefee = isAtHome ? feeAmounts.homeService : 0;
  const transpofee = isAtHome ? feeAmounts.transport : 0;
  const total = addUp([subtotal, -vatdiscount, -salesdiscount, homeservicefee, transpofee]);
  return { subtotal, vatdiscount, salesdiscount, homeservicefee, transpofee, total };
}

/**
 * Creates an item of a medicine order. The generic name is missing, because the brand names of the sample products
 * already contain it.
 */
export function createOrderItem(medicine: Medicine, quantity: number) {
  const { profileid: medicineID, brandname, formname, dosage, maxprice } = medicine;
  return { profileid: medicineID, brandname, formname, dosage, quantity, unitPrice: maxprice ?? 0 };
}

/** Returns the items of a medicine order. The items from prescriptions come first. */
export function getOrderItems({ orderData: otherItems = [], prescriptions = [] }: Order): OrderItem[] {
  const prescribedItems = prescriptions.flatMap((prescription) => prescription.orderData ?? []);
  return [...prescribedItems, ...otherItems];
}

/** `ids` contains the identity cards of seniors and persons with disabilities. */
const hasDiscountID = ({ ids }: Order) => Boolean(ids?.length);

/** The price of products that have no price in the catalogue. */
const defaultPrice = 25;

/**
 * Does the work of a pharmacist: chooses a product for each item that has none. If the patient has ordered a whole
 * prescription file, first adds a sample medicine, as if the pharmacist had read it in the file.
 */
export function matchProducts(order: Order): void {
  for (const prescription of order.prescriptions ?? []) {
    const { partial = true, orderData: items = [] } = prescription;
    const isWholeFileOrdered = !partial || !items.length;
    const isAlreadyMatched = items.some(({ matchType }) => matchType);
    if (isWholeFileOrdered && !isAlreadyMatched) {
      const addedItem = { ...createOrderItem(findMedicine('Losartan'), 30), isAdded: true };
      prescription.orderData = [...items, addedItem];
    }
  }

  const unmatchedItems = getOrderItems(order).filter(({ matchType }) => !matchType);
  for (const item of unmatchedItems) {
    const { name, brandname = name, genericname, formname, dosage, unitPrice, remarks = '' } = item;
    // In the app's order form, patients type the quantity into the remarks, for example "10 tablets".
    const quantity = item.quantity ?? (Number.parseInt(remarks, 10) || 1);
    item.matchType = item.isAdded ? 'added' : 'matched';
    item.targetProduct = {
      brandname,
      genericname,
      formname,
      dosage,
      quantity,
      unitPrice: unitPrice || defaultPrice,
      discountedSeniorPWD: hasDiscountID(order),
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

/** Calculates the prices of a medicine order, without the items that the pharmacy doesn't have. */
export function calculateMedicinePrices(order: Order) {
  const availableItems = getOrderItems(order).filter(({ matchType }) => matchType !== 'unavailable');
  // `targetProduct` is the product that the pharmacist has chosen for the ordered item.
  const products = availableItems.map((item) => item.targetProduct ?? item);
  const subtotal = addUp(products.map(({ unitPrice = 0, quantity = 1 }) => unitPrice * quantity));
  const { vatdiscount, salesdiscount } = calculateDiscounts(hasDiscountID(order) ? subtotal : 0);
  const isDeliveryFree =
    order.fulfillmentmode === 'pickup' || !availableItems.length || subtotal >= minimumForFreeDelivery;
  const deliveryfee = isDeliveryFree ? 0 : feeAmounts.delivery;
  const amount = addUp([subtotal, -vatdiscount, -salesdiscount, deliveryfee]);
  return { subtotal, vatdiscount, salesdiscount, deliveryfee, fees: 0, amount };
}
