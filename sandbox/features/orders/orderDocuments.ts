import type { BreakdownLine } from '@/modules/orders/basket/schemas';
import type { LabRequestBreakdown } from '@/modules/orders/labs/schemas';
import type { OrderRecord } from '@/modules/orders/schemas';

import { dayMs } from '../../clock.ts';
import { findLabTest } from '../../samples/labTests.ts';
import { findMedicine } from '../../samples/medicines.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileServiceFeature } from '../files/fileServices.ts';
import { fileFeature } from '../files/files.ts';
import { isChild } from '../files/medicalPDFs.ts';
import { labResultFeature } from '../receivedFiles/labResults.ts';
import { receivedFileFeature } from '../receivedFiles/receivedFiles.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import type { Order } from './orderStore.ts';

const maxPrescriptionAgeMs = 14 * dayMs;

function createPrescriptionLine(genericName: string, quantity: number): BreakdownLine {
  const { profileid: medicineID, dosage, formname: dosageForm } = findMedicine(genericName);
  return {
    catalogid: String(medicineID),
    name: genericName,
    name_generic: genericName,
    dosage,
    type: dosageForm,
    quantity,
  };
}

/**
 * The medicines in the sample prescription. The last medicine has no `catalogid`, because real prescriptions also
 * contain medicines without this id.
 */
const prescribedMedicines: BreakdownLine[] = [
  createPrescriptionLine('Losartan', 30),
  createPrescriptionLine('Amlodipine', 30),
  { name: 'Metformin', dosage: '500 mg', type: 'Tablet', quantity: 60 },
];

const medicinesPrescribedToChildren: BreakdownLine[] = [
  { name: 'Ferrous sulfate drops', quantity: 1 },
  { name: 'Ascorbic acid syrup', quantity: 1 },
];

/**
 * The tests in the sample lab request. The last test has no `hpTestCode`, because real lab requests also contain tests
 * without this code.
 */
const requestedTests = [
  ...['Complete', 'Fasting', 'HbA1c', 'Lipid', 'Creatinine'].map((nameStart) => {
    const { name, hpTestCode, HPERegSRP, HPESpecialTest } = findLabTest(nameStart);
    return { name, hpTestCode: hpTestCode ?? undefined, HPERegSRP, HPESpecialTest };
  }),
  { name: 'Urinalysis', HPERegSRP: 0, HPESpecialTest: false },
].map((test, index) => ({ brvId: String(index + 1), ...test }));

/** Returns the upload ids of all prescriptions and lab requests in an order. */
export function getAttachedFiles({ files = [], prescriptions = [], orderData = [] }: OrderRecord): string[] {
  const prescriptionsOfPatients = orderData.flatMap((patient) => patient.prescriptions ?? []);
  const allPrescriptions = [...prescriptions, ...prescriptionsOfPatients];
  return [...files, ...allPrescriptions.map(({ uploadid = '' }) => uploadid)];
}

/** Provides functions that read prescriptions and lab requests, and add laboratory results. */
export function orderDocumentFeature(sandbox: Sandbox) {
  const { fileStore } = sandbox.getFeature(fileFeature);
  const { canAccess } = sandbox.getFeature(fileServiceFeature);
  const { findFile } = sandbox.getFeature(receivedFileFeature);
  const { addLabResult } = sandbox.getFeature(labResultFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);

  return {
    isOwnFile(accountid: string, uploadid: string): boolean {
      const file = fileStore.find(uploadid);
      return Boolean(file && canAccess({ accountid }, file));
    },

    /**
     * Returns the medicines in a doctor's prescription, or an empty list if the prescription is older than two weeks.
     */
    getPrescribedMedicines(uploadid: string): BreakdownLine[] {
      const file = findFile(uploadid);
      if (file?.pagetype !== 'prescription') return [];
      const isRecent = sandbox.clock.now() - Date.parse(file.received) < maxPrescriptionAgeMs;
      if (!isRecent) return [];
      const patient = recordStore.find(file.token)?.patient;
      return patient && isChild(patient) ? medicinesPrescribedToChildren : prescribedMedicines;
    },

    /** Returns the tests in a lab request, or undefined if the file isn't a lab request from a doctor. */
    getRequestedTests(uploadid: string): LabRequestBreakdown | undefined {
      const file = findFile(uploadid);
      if (file?.pagetype !== 'labtest') return undefined;
      const doctor = recordStore.find(file.token)?.doctor;
      if (!doctor) return undefined;
      const doctorid = String(doctor.id);
      return {
        tests: requestedTests,
        brvTestIds: requestedTests.map(({ brvId }) => brvId),
        doctorid,
        doctorname: doctor.name,
        hpdoctorcode: `D${doctorid}`,
      };
    },

    /** Saves the order's id in the prescriptions and lab requests of the order. */
    saveOrderInFiles({ orderid, partnercode }: Order, uploadids: string[]): void {
      for (const uploadid of uploadids) {
        const file = findFile(uploadid);
        if (file) Object.assign(file, { orderid, partnercode });
      }
    },

    /** Adds the laboratory result of an order, and saves the result's id in the order's lab requests. */
    addResultOfOrder(order: Order): void {
      const { accountid, token = '', firstname = '', lastname = '', loaId } = order;
      const labRequests = getAttachedFiles(order).flatMap((uploadid) => findFile(uploadid) ?? []);
      const patient = { firstname, lastname };
      const labresultid = addLabResult({ accountid, token, sourcelab: 'variro', patient, loaId });
      for (const labRequest of labRequests) labRequest.labresultid = labresultid;
    },
  };
}
