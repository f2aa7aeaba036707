import type { BreakdownLine } from '@/modules/orders/basket/schemas';
import type { LabRequestBreakdown } from '@/modules/orders/labs/schemas';
import type { OrderRecord } from '@/modules/orders/schemas';

import { labTestCalled } from '../../samples/labTests.ts';
import { findMedicine } from '../../samples/medicines.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileDesk } from '../files/fileDesk.ts';
import { files } from '../files/files.ts';
import { isChild } from '../files/papers.ts';
import { labResults } from '../receivedFiles/labResults.ts';
import { receivedFiles } from '../receivedFiles/receivedFiles.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import type { Order } from './OrderBook.ts';

const twoWeeks = 14 * 86_400_000;

function catalogLine(generic: string, quantity: number): BreakdownLine {
  const { profileid, dosage, formname } = findMedicine(generic);
  return { catalogid: String(profileid), name: generic, name_generic: generic, dosage, type: formname, quantity };
}

/** What the sample prescription says; its last line was not found in the catalogue. */
const prescribed: BreakdownLine[] = [
  catalogLine('Losartan', 30),
  catalogLine('Amlodipine', 30),
  { name: 'Metformin', dosage: '500 mg', type: 'Tablet', quantity: 60 },
];

/** What a child's says. */
const prescribedToChild: BreakdownLine[] = [
  { name: 'Ferrous sulfate drops', quantity: 1 },
  { name: 'Ascorbic acid syrup', quantity: 1 },
];

/** What the sample lab request asks for; its last test was not found either. */
const requested = [
  ...['Complete', 'Fasting', 'HbA1c', 'Lipid', 'Creatinine'].map((start) => {
    const { name, hpTestCode, HPERegSRP, HPESpecialTest } = labTestCalled(start);
    return { name, hpTestCode: hpTestCode ?? undefined, HPERegSRP, HPESpecialTest };
  }),
  { name: 'Urinalysis', HPERegSRP: 0, HPESpecialTest: false },
].map((test, index) => ({ brvId: String(index + 1), ...test }));

/** The prescriptions and lab requests of an order, and of its patients. */
export const attachedTo = ({ files = [], prescriptions = [], orderData = [] }: OrderRecord): string[] => [
  ...files,
  ...[...prescriptions, ...orderData.flatMap((patient) => patient.prescriptions ?? [])].map(
    ({ uploadid = '' }) => uploadid,
  ),
];

/** The files that orders rest on and lead to: whose they are, what is written in them, and results. */
export function documents(sandbox: Sandbox) {
  const { store } = sandbox.use(files);
  const { isOwn } = sandbox.use(fileDesk);
  const shared = sandbox.use(receivedFiles);
  const { release } = sandbox.use(labResults);
  const records = sandbox.use(createRecordBook);

  return {
    belongsTo(accountid: string, uploadid: string): boolean {
      const file = store.find(uploadid);
      return !!file && isOwn({ accountid }, file);
    },

    /** Only the lines of a doctor's recent prescription are known. */
    prescriptionIn(uploadid: string): BreakdownLine[] {
      const file = shared.find(uploadid);
      const isRead = file?.pagetype === 'prescription' && sandbox.clock.now() - Date.parse(file.received) < twoWeeks;
      if (!isRead) return [];
      const patient = records.find(file.token)?.patient;
      return patient && isChild(patient) ? prescribedToChild : prescribed;
    },

    labRequestIn(uploadid: string): LabRequestBreakdown | undefined {
      const file = shared.find(uploadid);
      const doctor = file?.pagetype === 'labtest' && records.find(file.token)?.doctor;
      if (!doctor) return;
      const brvTestIds = requested.map(({ brvId }) => brvId);
      const doctorid = String(doctor.id);
      return { tests: requested, brvTestIds, doctorid, doctorname: doctor.name, hpdoctorcode: `D${doctorid}` };
    },

    /** A doctor's file tells which order was made of it. */
    noteOrder({ orderid, partnercode }: Order, uploadids: string[]): void {
      for (const uploadid of uploadids) Object.assign(shared.find(uploadid) ?? {}, { orderid, partnercode });
    },

    /** The requests that the order was made of tell of its result. */
    releaseResult(order: Order): void {
      const { accountid, token = '', firstname = '', lastname = '', loaId } = order;
      const requests = attachedTo(order).flatMap((uploadid) => shared.find(uploadid) ?? []);
      const labresultid = release({ accountid, token, sourcelab: 'variro', patient: { firstname, lastname }, loaId });
      for (const request of requests) request.labresultid = labresultid;
    },
  };
}
