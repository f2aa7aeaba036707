import type { Bill } from '@/modules/transactions/schemas';

import { day, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { conversations } from '../messages/conversations.ts';
import { realtime } from '../realtime/realtime.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { gateway } from './gateway.ts';
import { refundForm } from './refundForm.ts';
import type { Transaction } from './Transaction.ts';

type ClinicBill = { record: PatientRecord; raised: number; transaction: Transaction };

const statuses = {
  pending: { status: 'unsettled', paymentStatus: null },
  cleared: { status: 'cleared', paymentStatus: 'PAYMENT_SUCCESS' },
  voided: { status: 'void', paymentStatus: null },
  refunded: { status: 'void', paymentStatus: 'VOIDED' },
};

/** What clinics charge for a patient record. Each bill is paid at the gateway, and stands as it does there. */
export function bills(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { require } = sandbox.use(records);
  const { open, all, pageOf } = sandbox.use(gateway);
  sandbox.use(refundForm);
  const random = new SeededRandom('bills');
  const raised: ClinicBill[] = [];

  const raise = (record: PatientRecord, subtotal: number, at = sandbox.clock.now()): ClinicBill => {
    const [accountid = ''] = record.holders;
    const title = `Bill from Dr. ${record.doctor.name}`;
    const transaction = open({ id: random.id(), type: 'pxbill', accountid, title, subtotal });
    const bill = { record, raised: at, transaction };
    raised.unshift(bill);
    return bill;
  };
  sandbox.use(samplePatients).fill(({ own, daughters }) => {
    const ago = (days: number) => sandbox.clock.now() - days * day;
    raise(own, 450, ago(70)).transaction.callOff();
    const refunded = raise(daughters, 600, ago(40)).transaction;
    refunded.clear(ago(40));
    refunded.callOff();
    raise(daughters, 700, ago(12)).transaction.clear(ago(11));
    raise(own, 900, ago(3));
  });

  const told = ({ record, raised, transaction: { charge, status, paidAt, sums } }: ClinicBill) =>
    withKnownFields<Bill>()({
      id: charge.id,
      token: record.token,
      ...statuses[status],
      billDate: toISO(raised),
      paymentDate: paidAt ? toISO(paidAt) : undefined,
      chargeAmount: sums.due,
      billAmount: charge.subtotal,
      rbgi: false,
      checkoutURL: pageOf(charge.id),
      patientInvoiceID: `INV-${charge.id.slice(-6).toUpperCase()}`,
    });

  const asMessage = (bill: ClinicBill) => {
    const { id, token, billDate, chargeAmount: subtotal, rbgi, checkoutURL: url } = told(bill);
    return { id, token, from: 1, date: billDate, msg: { subtotal, serviceCharge: 0, rbgi, url, billDate } };
  };
  sandbox
    .use(conversations)
    .include((token) =>
      raised.filter(({ record }) => record.token === token).map((bill) => ({ ...asMessage(bill), msgtype: 'pxbill' })),
    );

  /** An unpaid booking fee is asked for by its booking alone. */
  const withPaidFees = () => {
    const fees = all().flatMap((transaction) => {
      const record = transaction.charge.recordOf?.();
      return record && transaction.paidAt ? [{ record, raised: transaction.paidAt, transaction }] : [];
    });
    return [...fees, ...raised];
  };

  const api = sandbox.host('api').basePath('/api/bills');
  api.get('/', (call) => {
    const own = require(call);
    return call.json(
      withPaidFees()
        .filter(({ record }) => record === own)
        .map(told),
    );
  });
  api.get('/account', (call) => {
    const { id } = sessions.require(call);
    return call.json(
      withPaidFees()
        .filter(({ record }) => record.holders.has(id))
        .map(told),
    );
  });

  sandbox.control.post('/records/:token/bills', 'The clinic raises a bill over so many `pesos`.', async (call) => {
    const { pesos } = await parseBody(call);
    const record = sandbox.use(createRecordBook).find(call.req.param('token'));
    if (!record) throw httpError(404, 'There is no such record.');
    if (typeof pesos !== 'number' || pesos <= 0) throw httpError(400, 'The pesos must be a number above 0.');
    const bill = raise(record, pesos);
    const { msg, ...message } = asMessage(bill);
    sandbox
      .use(realtime)
      .toRecord(record.token, 'room message', { ...message, type: 'pxbill', msg: JSON.stringify(msg) });
    return call.json(told(bill));
  });
  sandbox.control.section('Bills', ({ own, daughters }) =>
    [own, daughters].map(({ token, doctor, patient }) => ({
      text: `Dr. ${doctor.name} for ${patient.firstname}`,
      buttons: [{ label: 'Raise a bill', post: `/records/${token}/bills`, fields: { pesos: 800 } }],
    })),
  );
}
