/*
 * Gives one account a history of medicine and laboratory orders, dated backwards from the sandbox
 * clock. One helper sends each sample through the order service: it adds the order, walks it
 * through the earlier statuses and then sets the final one. Other helpers build the parts that
 * differ by kind, such as medicine items, deliveries and appointments, and are spread into each
 * sample. The family's address and the files from its doctor are read once at the start, so they
 * must exist before this code runs.
 */
import type { OrderRecord } from '@/modules/orders/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import { findLabTest } from '../../samples/labTests.ts';
import { findMedicine } from '../../samples/medicines.ts';
import { laboratoryBranches } from '../../samples/partners.ts';
import type { Sandbox } from '../../sandbox.ts';
import { addressBookFeature } from '../addressBook/addressBook.ts';
import { fileFeature } from '../files/files.ts';
import { receivedFileFeature } from '../receivedFiles/receivedFiles.ts';
import type { Family } from '../samplePatients/family.ts';
import { programmes } from '../wallet/programmeCoupons.ts';
import { orderServiceFeature } from './orderServices.ts';
import { type OrderType, orderStatus, statusesByOrderType } from './orderStore.ts';
import { createOrderItem } from './prices.ts';

/**
 * `status` and `daysAgo` steer the helper below and are taken out before the order is added. The
 * remaining fields go into the order itself. `daysAgo` may be a fraction: 0.2 means 4.8 hours ago.
 */
type SampleOrder = { partnercode: string; status: number; daysAgo: number } & OrderRecord;

/** Adds open, completed and cancelled orders of all types. */
export function addSamples(sandbox: Sandbox, { account, own: ownRecord }: Family): void {
  const { addOrder, changeStatus } = sandbox.getFeature(orderServiceFeature);
  // The account may have no address, so later code reads `homeAddress` with optional chaining.
  const [homeAddress] = sandbox.getFeature(addressBookFeature).getAddresses(account.id);
  const now = sandbox.clock.now();
  const { id: accountid, firstname, middlename, lastname, birthdate, gender, mobilenumber } = account;
  const names = { firstname, middlename, lastname };
  const address = {
    roomnumber: '',
    street: homeAddress?.address,
    buildingname: homeAddress?.landmark,
    city: `${homeAddress?.city?.name}, ${homeAddress?.city?.region}`,
  };

  const addSampleOrder = (orderType: OrderType, { status, daysAgo, ...details }: SampleOrder) => {
    // The order and all its status changes get this same time, so a sample's history has no gaps
    // between its steps.
    const pastTime = now - daysAgo * dayMs;
    // The spread order matters: a sample can override the patient's names, number or address, but
    // not `accountid`, which comes last.
    const order = addOrder(orderType, { ...names, mobilenumber, address, ...details, accountid }, pastTime);

    // Set all earlier statuses first, because each can add chat messages and data.
    const { successful } = statusesByOrderType[orderType];
    // New orders already have the first status, so start with the second one.
    const earlierStatuses = successful.slice(1, Math.max(1, successful.indexOf(status)));
    for (const earlierStatus of earlierStatuses) {
      // Don't create bills for payments in the past.
      if (earlierStatus === orderStatus.awaitingPayment) continue;
      changeStatus(order, earlierStatus, pastTime);
    }
    // The final status is set even if it is `awaitingPayment`, because the loop only skips that
    // status as an earlier step.
    changeStatus(order, status, pastTime);

    const isPaidBeforehand = orderType === 'homeservicelabs' || orderType === 'hpexpress';
    // The loop skipped the payment step, so the paid state of a prepaid order has to be set
    // directly here.
    if (isPaidBeforehand && status !== orderStatus.awaitingPayment) order.paymentstatus = 'paid';
  };

  // Each entry becomes one item: `{ Cetirizine: 10, Lagundi: 1 }` gives two items, with the
  // quantities 10 and 1.
  const createItems = (quantities: Record<string, number>) =>
    Object.entries(quantities).map(([genericName, quantity]) => createOrderItem(findMedicine(genericName), quantity));
  /** The keys of `quantities` are the generic names of medicines. */
  const createDelivery = (quantities: Record<string, number>) => ({
    fulfillmentmode: 'delivery',
    locationid: homeAddress?._id,
    orderData: createItems(quantities),
    prescriptions: [],
    ids: [],
  });
  // These are the files of the account owner's own record, not those of another family member.
  const filesFromDoctor = sandbox.getFeature(receivedFileFeature).getFilesOfRecord(ownRecord);
  const getLastUploadID = (fileType: string) =>
    filesFromDoctor.findLast(({ pagetype }) => pagetype === fileType)?.uploadid ?? '';

  // The later `prescriptions` replaces the empty list from `createDelivery`. The prescribed
  // medicines stay inside the prescription, so the order's own `orderData` holds just the Ascorbic
  // Acid.
  addSampleOrder('medicine', {
    partnercode: 'didazedizu2',
    status: orderStatus.confirmed,
    daysAgo: 0.2,
    ...createDelivery({ 'Ascorbic Acid': 30 }),
    prescriptions: [
      {
        source: 'brv',
        uploadid: getLastUploadID('prescription'),
        token: ownRecord.token,
        remarks: '',
        orderData: createItems({ Losartan: 30, Amlodipine: 30, Metformin: 60 }),
      },
    ],
  });
  addSampleOrder('medicine', {
    partnercode: 'didazedizu2',
    status: orderStatus.awaitingPayment,
    daysAgo: 0.4,
    ...createDelivery({ Cetirizine: 10, Lagundi: 1 }),
  });
  addSampleOrder('medicine', {
    partnercode: 'didazedizu2',
    status: orderStatus.done,
    daysAgo: 12,
    ...createDelivery({ Paracetamol: 20, 'Vitamin B Complex': 30, 'Face Masks': 1 }),
  });
  // The fields after the spread turn the delivery into a pickup, so they must stay below it. The
  // coupon's dates fit the order: it was issued 21 days ago, used 20 days ago with this order, and
  // expired 7 days ago.
  addSampleOrder('medicine', {
    partnercode: 'devudor',
    status: orderStatus.done,
    daysAgo: 20,
    ...createDelivery({ 'Digital Thermometer': 1, 'Oral Rehydration Salts': 6 }),
    fulfillmentmode: 'pickup',
    selectedBranch: '1',
    branchName: 'Katipunan',
    coupons: [
      {
        couponid: 'rehydration-sample',
        programid: programmes.freeSample.programid,
        shortname: 'Free rehydration salts',
        couponimageurl: sandbox.getFeature(fileFeature).getSampleURL('coupon.jpg'),
        status: 'availed_max',
        issuedate: toISO(now - 21 * dayMs),
        expirydate: toISO(now - 7 * dayMs),
        availmentdate: toISO(now - 20 * dayMs),
        availmentcode: '214',
        redemptioncode: 'K7D2M',
      },
    ],
  });
  addSampleOrder('medicine', {
    partnercode: 'didazedizu',
    status: statusesByOrderType.medicine.cancelled,
    daysAgo: 34,
    ...createDelivery({ Ibuprofen: 10 }),
    cancelreason: 'I bought it elsewhere.',
  });

  /** Each item of `testNames` is the start of a test's name. */
  const createAppointment = (daysFromNow: number, testNames: string[]) => ({
    timeOfAppointment: Date.parse(dayToISO(formatPhilippineDay(now, daysFromNow), '08:00')),
    orderData: [
      { ...names, birthdate, gender, ids: [], prescriptions: [], orderData: testNames.map(createOrderedTest) },
    ],
  });
  // This text has to agree with the 08:00 start that `createAppointment` sets.
  const timeslotdesc = '8AM - 10AM';
  // The list may be empty as far as the types know, so the code below also copes with an undefined
  // branch.
  const [branch] = laboratoryBranches;
  const { branchName, officeHours, latitude: lat, longitude: long } = branch ?? {};
  const selectedBranch = { branchName, address: branch?.address, officeHours, lat, long };

  // No tests are named here, so the patient's `orderData` is empty and the request rests on the
  // uploaded file. The branch is given by its ID as text, while the `hpexpress` orders hold an
  // object with the branch's details.
  addSampleOrder('diagnostics', {
    partnercode: 'variro',
    status: orderStatus.confirmed,
    daysAgo: 2,
    ...createAppointment(1, []),
    token: ownRecord.token,
    files: [getLastUploadID('labtest')],
    selectedBranch: String(branch?.id),
  });
  addSampleOrder('homeservicelabs', {
    partnercode: 'vxhomeservicelabs',
    status: orderStatus.confirmed,
    daysAgo: 1,
    ...createAppointment(3, ['Complete', 'Lipid', 'Fasting']),
    timeslotdesc,
  });
  // The order is 60 days old and the appointment was 57 days ago, so the visit took place three
  // days after ordering.
  addSampleOrder('homeservicelabs', {
    partnercode: 'vxhomeservicelabs',
    status: orderStatus.done,
    daysAgo: 60,
    ...createAppointment(-57, ['Urinalysis', '12-Lead']),
    timeslotdesc,
  });
  addSampleOrder('hpexpress', {
    partnercode: 'vxhpexpress',
    status: orderStatus.awaitingPayment,
    daysAgo: 0.6,
    ...createAppointment(4, ['Uric Acid', 'Creatinine']),
    selectedBranch,
  });
  addSampleOrder('hpexpress', {
    partnercode: 'vxhpexpress',
    status: orderStatus.done,
    daysAgo: 45,
    ...createAppointment(-42, ['Chest X-Ray', 'TSH']),
    selectedBranch,
  });
}

/**
 * Finds the test by the start of its name and leaves out `atHome`. A null `hpTestCode` becomes
 * undefined, so JSON omits the field instead of sending null.
 */
function createOrderedTest(nameStart: string) {
  const { atHome, hpTestCode, ...labTest } = findLabTest(nameStart);
  return { ...labTest, hpTestCode: hpTestCode ?? undefined };
}
