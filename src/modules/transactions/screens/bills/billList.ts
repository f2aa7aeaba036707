import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import type { RootState } from '@/core/store/rootReducer';
import type { StoredDoctor, StoredPatient } from '@/modules/queueTokens/types';

import { billPaymentStatusTypes, billTypes } from '../../constants';
import { type Filters, filterByDate, matchesFilter } from '../../filters/filterOptions';
import type { Bill } from '../../schemas';

export type ListedBill = Bill & { doctorData: StoredDoctor; patientData: StoredPatient };

/**
 * Selects the data of the bill list. The fields that end in "Save" contain data that an older app version has saved.
 */
export const selectBillSources = ({ DoctorPatientsList, System }: RootState) => {
  const { allBills, data, doctors, patients } = DoctorPatientsList;
  const { tokenDataSave, doctorsSave, patientsSave } = System;
  return { bills: allBills.data, data, doctors, patients, tokenDataSave, doctorsSave, patientsSave };
};

type BillSources = ReturnType<typeof selectBillSources>;
type BillFilters = Pick<Filters, 'billStatus' | 'date' | 'doctors'>;

/** Returns the bills that match the filters. Leaves out bills whose doctor or patient isn't known. */
export function createBillList(sources: BillSources, filters: BillFilters): ListedBill[] {
  const bills = (sources.bills ?? [])
    .filter(({ billDate, checkoutURL }) => billDate && checkoutURL && filterByDate(filters.date, billDate))
    .filter((bill) => matchesFilter(filters.billStatus, (option) => hasStatus(bill, option)));
  return bills
    .flatMap((bill) => addDoctorAndPatient(bill, sources) ?? [])
    .filter(({ doctorData }) => matchesFilter(filters.doctors, (doctorID) => doctorID === doctorData.id))
    .sort(compareBills);
}

function hasStatus({ status, paymentStatus }: Bill, { statuses }: Filters['billStatus'][number]): boolean {
  const [selectedStatus, selectedPaymentStatus] = statuses;
  return status === selectedStatus && (paymentStatus ?? null) === selectedPaymentStatus;
}

function addDoctorAndPatient(bill: Bill, sources: BillSources): ListedBill | undefined {
  const { data: recordsByToken, doctors, patients } = sources;
  // An older app version has saved this data.
  const { tokenDataSave: legacyRecordsByToken, doctorsSave: legacyDoctors, patientsSave: legacyPatients } = sources;
  const token = bill.token ?? '';
  const patientRecord = recordsByToken[token] ?? legacyRecordsByToken[token];
  const doctorID = patientRecord?.doctor ?? '';
  const patientID = patientRecord?.patient ?? '';
  const doctorData = doctors[doctorID] ?? (legacyDoctors[doctorID] as StoredDoctor | undefined);
  const patientData = patients[patientID] ?? (legacyPatients[patientID] as StoredPatient | undefined);
  if (!doctorData || !patientData) return undefined;
  return { ...bill, doctorData, patientData };
}

const isUnsettled = ({ status }: Bill) => status === billTypes.UNSETTLED;

export const isRefunded = ({ status, paymentStatus, paymentDate }: Bill) =>
  paymentStatus === billPaymentStatusTypes.REFUNDED || (status === billTypes.VOID && !!paymentDate);

/** Sorts unsettled bills before the others, and newer bills before older ones. */
function compareBills(a: Bill, b: Bill): number {
  const statusOrder = Number(isUnsettled(b)) - Number(isUnsettled(a));
  const dateOrder = (b.billDate ?? '').localeCompare(a.billDate ?? '');
  return statusOrder || dateOrder;
}

export const formatBillAmount = ({ rbgi: isServiceChargeWaived, billAmount, chargeAmount }: Bill) =>
  formatMoney(isServiceChargeWaived ? billAmount : chargeAmount);
export const formatBillDate = (date?: string) => toPhil(date, dateFormat);
