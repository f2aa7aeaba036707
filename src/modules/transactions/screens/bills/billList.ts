import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import type { RootState } from '@/core/store/rootReducer';
import type { StoredDoctor, StoredPatient } from '@/modules/queueTokens/types';

import { billPaymentStatusTypes, billTypes } from '../../constants';
import { type Filters, filterByDate, isEmptyOrHasMatch } from '../../filters/filterOptions';
import type { Bill } from '../../schemas';

export type ListedBill = Bill & { doctorData: StoredDoctor; patientData: StoredPatient };

/**
 * Selects the data of the bill list. The fields that end in "Save" contain data that an older app version has saved.
 */
export const selectBillListData = ({ DoctorPatientsList, System }: RootState) => {
  const { allBills, data, doctors, patients } = DoctorPatientsList;
  const { tokenDataSave, doctorsSave, patientsSave } = System;
  return { bills: allBills.data, data, doctors, patients, tokenDataSave, doctorsSave, patientsSave };
};

type BillListData = ReturnType<typeof selectBillListData>;
type BillFilters = Pick<Filters, 'billStatus' | 'date' | 'doctors'>;

/** Returns the bills that match the filters. Leaves out bills with missing data, such as an unknown doctor. */
export function createBillList(listData: BillListData, filters: BillFilters): ListedBill[] {
  const matchesFilters = (bill: ListedBill) =>
    filterByDate(filters.date, bill.billDate) &&
    isEmptyOrHasMatch(filters.billStatus, (option) => hasStatus(bill, option)) &&
    isEmptyOrHasMatch(filters.doctors, (doctorID) => doctorID === bill.doctorData.id);
  return (listData.bills ?? [])
    .filter(({ billDate, checkoutURL }) => billDate && checkoutURL)
    .map((bill) => addDoctorAndPatient(bill, listData))
    .filter((bill) => bill !== undefined)
    .filter(matchesFilters)
    .sort(compareBills);
}

function hasStatus({ status, paymentStatus }: Bill, { statuses }: Filters['billStatus'][number]): boolean {
  const [selectedStatus, selectedPaymentStatus] = statuses;
  return status === selectedStatus && (paymentStatus ?? null) === selectedPaymentStatus;
}

function addDoctorAndPatient(bill: Bill, listData: BillListData): ListedBill | undefined {
  const { data: recordsByToken, doctors, patients } = listData;
  const { tokenDataSave: legacyRecordsByToken, doctorsSave: legacyDoctors, patientsSave: legacyPatients } = listData;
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

export function isRefunded({ status, paymentStatus, paymentDate }: Bill): boolean {
  const wasPaid = !!paymentDate;
  const wasCancelledAfterPayment = status === billTypes.VOID && wasPaid;
  return paymentStatus === billPaymentStatusTypes.REFUNDED || wasCancelledAfterPayment;
}

/** Sorts unsettled bills before the others, and newer bills before older ones. */
function compareBills(a: Bill, b: Bill): number {
  const statusOrder = Number(isUnsettled(b)) - Number(isUnsettled(a));
  const dateOrder = (b.billDate ?? '').localeCompare(a.billDate ?? '');
  return statusOrder || dateOrder;
}

export function formatBillAmount(bill: Bill): string {
  const { rbgi: isServiceChargeWaived, billAmount, chargeAmount: amountWithServiceCharge } = bill;
  return formatMoney(isServiceChargeWaived ? billAmount : amountWithServiceCharge);
}

export const formatBillDate = (date?: string) => toPhil(date, dateFormat);
