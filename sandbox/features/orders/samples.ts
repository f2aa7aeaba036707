import type { OrderRecord } from '@/modules/orders/schemas';

import { day, toISO } from '../../clock.ts';
import { formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import { labTestCalled } from '../../samples/labTests.ts';
import { findMedicine } from '../../samples/medicines.ts';
import { laboratoryBranches } from '../../samples/partners.ts';
import type { Sandbox } from '../../sandbox.ts';
import { addressBook } from '../addressBook/addressBook.ts';
import { files } from '../files/files.ts';
import { receivedFiles } from '../receivedFiles/receivedFiles.ts';
import type { Family } from '../samplePatients/family.ts';
import { programmes } from '../wallet/programmeCoupons.ts';
import { orderDesk } from './desk.ts';
import { type Kind, states, status } from './OrderBook.ts';
import { itemOf } from './prices.ts';

/** Orders of every kind: on their way, done and cancelled. */
export function addSamples(sandbox: Sandbox, { account, own }: Family): void {
  const { add, move } = sandbox.use(orderDesk);
  const [home] = sandbox.use(addressBook).of(account.id);
  const now = sandbox.clock.now();
  const { id: accountid, firstname, middlename, lastname, birthdate, gender, mobilenumber } = account;
  const names = { firstname, middlename, lastname };
  const city = `${home?.city?.name}, ${home?.city?.region}`;
  const address = { roomnumber: '', street: home?.address, buildingname: home?.landmark, city };

  /** It goes its road up to the status, so that it has all that comes on the way. */
  const order = (kind: Kind, partnercode: string, to: number, daysAgo: number, details: OrderRecord) => {
    const at = now - daysAgo * day;
    const added = add(kind, { ...names, mobilenumber, address, ...details, accountid, partnercode }, at);
    const { road } = states[kind];
    const before = road.slice(1, Math.max(1, road.indexOf(to))).filter((step) => step !== status.awaitingPayment);
    for (const step of [...before, to]) move(added, step, at);
    if (kind !== 'medicine' && kind !== 'diagnostics' && to !== status.awaitingPayment) added.paymentstatus = 'paid';
  };

  const items = (wanted: Record<string, number>) =>
    Object.entries(wanted).map(([generic, quantity]) => itemOf(findMedicine(generic), quantity));
  const delivery = (wanted: Record<string, number>) => ({
    fulfillmentmode: 'delivery',
    locationid: home?._id,
    orderData: items(wanted),
    prescriptions: [],
    ids: [],
  });
  const shared = sandbox.use(receivedFiles).of(own);
  const fromDoctor = (kind: string) => {
    const uploadid = shared.findLast(({ pagetype }) => pagetype === kind)?.uploadid ?? '';
    return { source: 'brv', uploadid, token: own.token };
  };
  const prescribed = {
    ...fromDoctor('prescription'),
    remarks: '',
    orderData: items({ Losartan: 30, Amlodipine: 30, Metformin: 60 }),
  };

  order('medicine', 'didazedizu2', status.confirmed, 0.2, {
    ...delivery({ 'Ascorbic Acid': 30 }),
    prescriptions: [prescribed],
  });
  order('medicine', 'didazedizu2', status.awaitingPayment, 0.4, delivery({ Cetirizine: 10, Lagundi: 1 }));
  order(
    'medicine',
    'didazedizu2',
    status.done,
    12,
    delivery({ Paracetamol: 20, 'Vitamin B Complex': 30, 'Face Masks': 1 }),
  );
  order('medicine', 'devudor', status.done, 20, {
    ...delivery({ 'Digital Thermometer': 1, 'Oral Rehydration Salts': 6 }),
    fulfillmentmode: 'pickup',
    selectedBranch: '1',
    branchName: 'Katipunan',
    coupons: [
      {
        couponid: 'rehydration-sample',
        programid: programmes.freeSample.programid,
        shortname: 'Free rehydration salts',
        couponimageurl: sandbox.use(files).sample('coupon.jpg'),
        status: 'availed_max',
        issuedate: toISO(now - 21 * day),
        expirydate: toISO(now - 7 * day),
        availmentdate: toISO(now - 20 * day),
        availmentcode: '214',
        redemptioncode: 'K7D2M',
      },
    ],
  });
  order('medicine', 'didazedizu', states.medicine.cancelled, 34, {
    ...delivery({ Ibuprofen: 10 }),
    cancelreason: 'I bought it elsewhere.',
  });

  const visit = (daysOn: number, ...tests: string[]) => ({
    timeOfAppointment: Date.parse(toInstant(formatPhilippineDay(now, daysOn), '08:00')),
    orderData: [{ ...names, birthdate, gender, ids: [], prescriptions: [], orderData: tests.map(testCalled) }],
  });
  const atHome = { timeslotdesc: '8AM - 10AM' };
  const [branch] = laboratoryBranches;
  const { branchName, officeHours, latitude: lat, longitude: long } = branch ?? {};
  const express = { selectedBranch: { branchName, address: branch?.address, officeHours, lat, long } };

  order('diagnostics', 'variro', status.confirmed, 2, {
    ...visit(1),
    token: own.token,
    files: [fromDoctor('labtest').uploadid],
    selectedBranch: String(branch?.id),
  });
  order('homeservicelabs', 'vxhomeservicelabs', status.confirmed, 1, {
    ...visit(3, 'Complete', 'Lipid', 'Fasting'),
    ...atHome,
  });
  order('homeservicelabs', 'vxhomeservicelabs', status.done, 60, { ...visit(-57, 'Urinalysis', '12-Lead'), ...atHome });
  order('hpexpress', 'vxhpexpress', status.awaitingPayment, 0.6, {
    ...visit(4, 'Uric Acid', 'Creatinine'),
    ...express,
  });
  order('hpexpress', 'vxhpexpress', status.done, 45, { ...visit(-42, 'Chest X-Ray', 'TSH'), ...express });
}

function testCalled(start: string) {
  const { atHome, hpTestCode, ...test } = labTestCalled(start);
  return { ...test, hpTestCode: hpTestCode ?? undefined };
}
