/*
 * Keeps the bills that clinics send to patients and shows them in the bill endpoints, in the chat
 * and in the control panel. Each stored bill links a patient record to a transaction at the
 * payment gateway, and the status and amounts are read from that transaction whenever a bill is
 * serialized. Payments and refunds therefore need no update here. The endpoints also add paid
 * booking fees, which come from the gateway's transactions instead of the list of clinic bills.
 */
import type { Bill } from '@/modules/transactions/schemas';

import { dayMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { chatSenders, chatStoreFeature } from '../messages/chatStore.ts';
import { socketFeature } from '../realtime/realtime.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { paymentGatewayFeature } from './gateway.ts';
import { refundFormFeature } from './refundForm.ts';
import type { Transaction } from './Transaction.ts';

type StoredBill = { patientRecord: PatientRecord; createdAt: number; transaction: Transaction };

/** The status fields of a bill in responses, by the status of its transaction. */
const statusFields = {
  pending: { status: 'unsettled', paymentStatus: null },
  cleared: { status: 'cleared', paymentStatus: 'PAYMENT_SUCCESS' },
  voided: { status: 'void', paymentStatus: null },
  refunded: { status: 'void', paymentStatus: 'VOIDED' },
};

/** Adds the endpoints for the bills that clinics send to patients. */
export function billFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const { createBill: createTransaction, getTransactions, getPaymentURL } = sandbox.getFeature(paymentGatewayFeature);
  // The result isn't used: the call is made just for its effect.
  sandbox.getFeature(refundFormFeature);
  const random = new SeededRandom('bills');
  /** The bills of all clinics, newest first. */
  const clinicBills: StoredBill[] = [];

  // Creates the gateway's transaction and stores the bill with it. `subtotal` is in pesos. The
  // caller must add older bills first, because the new bill goes to the front whatever its
  // `createdAt` is.
  const addBill = (patientRecord: PatientRecord, subtotal: number, createdAt = sandbox.clock.now()): StoredBill => {
    // The bill goes to the first account that claimed the record. If nobody has claimed it, the
    // account ID is empty.
    const [accountid = ''] = patientRecord.claimedBy;
    const title = `Bill from Dr. ${patientRecord.doctor.name}`;
    const transaction = createTransaction({ id: random.createId(), type: 'pxbill', accountid, title, subtotal });
    const newBill = { patientRecord, createdAt, transaction };
    clinicBills.unshift(newBill);
    return newBill;
  };
  // Gives each family a void, a refunded, a paid and an open bill, from 70 to 3 days old, added in
  // that order to keep the newest first within the family.
  sandbox.getFeature(samplePatientFeature).forEachFamily(({ own: ownRecord, daughters: daughterRecord }) => {
    const getPastTime = (daysAgo: number) => sandbox.clock.now() - daysAgo * dayMs;
    const voidBill = addBill(ownRecord, 450, getPastTime(70));
    voidBill.transaction.cancel();
    const refundedBill = addBill(daughterRecord, 600, getPastTime(40));
    // Payment must come before `cancel`, which makes a paid bill refunded but an unpaid one void.
    refundedBill.transaction.markPaid(getPastTime(40));
    refundedBill.transaction.cancel();
    const paidBill = addBill(daughterRecord, 700, getPastTime(12));
    paidBill.transaction.markPaid(getPastTime(11));
    addBill(ownRecord, 900, getPastTime(3));
  });

  // `chargeAmount` is what remains after coupons, while `billAmount` is the original subtotal: a
  // 900-peso bill with a 100-peso coupon has 800 and 900. A refunded bill keeps its payment date,
  // because cancelling doesn't clear `paidAt`. The invoice number uses the last six characters of
  // the ID, so an ID ending in "a1b2c3" gives "INV-A1B2C3".
  const serializeBill = ({ patientRecord, createdAt, transaction }: StoredBill) => {
    const { billDetails, status, paidAt, sums } = transaction;
    return checkResponseType<Bill>()({
      id: billDetails.id,
      token: patientRecord.token,
      ...statusFields[status],
      billDate: toISO(createdAt),
      paymentDate: paidAt ? toISO(paidAt) : undefined,
      chargeAmount: sums.amountDue,
      billAmount: billDetails.subtotal,
      rbgi: false,
      checkoutURL: getPaymentURL(billDetails.id),
      patientInvoiceID: `INV-${billDetails.id.slice(-6).toUpperCase()}`,
    });
  };

  const createBillMessage = (bill: StoredBill) => {
    // The message's `subtotal` is the amount still due, so it falls when a coupon is applied.
    const { id, token, billDate, chargeAmount: subtotal, rbgi, checkoutURL: url } = serializeBill(bill);
    const msg = { subtotal, serviceCharge: 0, rbgi, url, billDate };
    return { id, token, from: chatSenders.clinic, date: billDate, msg };
  };
  // The messages are built from the bills on each call instead of being stored, so they show the
  // current amounts.
  sandbox.getFeature(chatStoreFeature).addMessageSource((recordToken) => {
    const billsOfRecord = clinicBills.filter(({ patientRecord }) => patientRecord.token === recordToken);
    return billsOfRecord.map((bill) => ({ ...createBillMessage(bill), msgtype: 'pxbill' }));
  });

  /**
   * Returns the bills from clinics, and the paid fees of bookings. Unpaid fees are not included, because the app only
   * shows them together with their bookings.
   */
  const getAllBills = () => {
    const paidBookingFees = getTransactions().flatMap((transaction) => {
      const patientRecord = transaction.billDetails.getPatientRecord?.();
      // Clinic bills have no `getPatientRecord`, so they drop out here and don't appear twice in
      // the combined list. A refunded fee stays, because it still has `paidAt`.
      if (!patientRecord || !transaction.paidAt) return [];
      return [{ patientRecord, createdAt: transaction.paidAt, transaction }];
    });
    // The fees come first whatever their dates are, so the combined list isn't sorted by time.
    return [...paidBookingFees, ...clinicBills];
  };

  const api = sandbox.host('api').basePath('/api/bills');
  api.get('/', (context) => {
    const callersRecord = requireRecord(context);
    // Compares the record objects themselves, so `requireRecord` must return the same object that
    // the bill holds.
    const billsOfRecord = getAllBills().filter(({ patientRecord }) => patientRecord === callersRecord);
    return context.json(billsOfRecord.map(serializeBill));
  });
  api.get('/account', (context) => {
    const account = sessions.requireAccount(context);
    // Covers every record that the account has claimed, unlike the endpoint above, which covers
    // one record.
    const billsOfAccount = getAllBills().filter(({ patientRecord }) => patientRecord.claimedBy.has(account.id));
    return context.json(billsOfAccount.map(serializeBill));
  });

  sandbox.control.post(
    '/records/:token/bills',
    'The clinic sends a bill for this number of `pesos`.',
    async (context) => {
      const { pesos } = await parseBody(context);
      const patientRecord = sandbox.getFeature(recordStoreFeature).find(context.req.param('token'));
      if (!patientRecord) throw httpError(404, 'There is no such record.');
      // A number sent as text, such as "800", is refused too. All checks come before `addBill`, so
      // a refused request leaves no bill behind.
      if (typeof pesos !== 'number' || pesos <= 0) throw httpError(400, 'The pesos must be a number above 0.');
      const bill = addBill(patientRecord, pesos);
      const { msg, ...messageFields } = createBillMessage(bill);
      // The socket event carries `msg` as JSON text and names its kind in `type`, whereas the
      // chat's message source gives an object and uses `msgtype`.
      const event = { ...messageFields, type: 'pxbill', msg: JSON.stringify(msg) };
      sandbox.getFeature(socketFeature).emitToRecord(patientRecord.token, 'room message', event);
      return context.json(serializeBill(bill));
    },
  );
  sandbox.control.addSection('Bills', ({ own: ownRecord, daughters: daughterRecord }) =>
    [ownRecord, daughterRecord].map(({ token, doctor, patient }) => ({
      text: `Dr. ${doctor.name} for ${patient.firstname}`,
      buttons: [{ label: 'Send a bill', postPath: `/records/${token}/bills`, editableFields: { pesos: 800 } }],
    })),
  );
}
