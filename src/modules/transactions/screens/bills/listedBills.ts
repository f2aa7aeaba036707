import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import type { store } from '@/core/store/store';
import type { DoctorRecord, PatientRecord } from '@/modules/queueTokens/types';

import { billPaymentStatusTypes, billTypes } from '../../constants';
import { admits, type Filters, filterByDate } from '../../filters/vocabulary';
import type { Bill } from '../../schemas';

export type ListedBill = Bill & { doctorData: DoctorRecord; patientData: PatientRecord };

/** What the list is made of. The saved records are those that the account held before it was signed in. */
export const billSourcesOf = ({ DoctorPatientsList, System }: ReturnType<typeof store.getState>) => {
  const { allBills, data, doctors, patients } = DoctorPatientsList;
  const { tokenDataSave, doctorsSave, patientsSave } = System;
  return { bills: allBills.data, data, doctors, patients, tokenDataSave, doctorsSave, patientsSave };
};

type BillFilters = Pick<Filters, 'billStatus' | 'date' | 'doctors'>;

export function listedBills(sources: ReturnType<typeof billSourcesOf>, filters: BillFilters): ListedBill[] {
  const withPeople = (bill: Bill): ListedBill[] => {
    const { doctor = '', patient = '' } =
      sources.data[bill.token ?? ''] ?? sources.tokenDataSave[bill.token ?? ''] ?? {};
    const doctorData = sources.doctors[doctor] ?? (sources.doctorsSave[doctor] as DoctorRecord | undefined);
    const patientData = sources.patients[patient] ?? (sources.patientsSave[patient] as PatientRecord | undefined);
    return doctorData && patientData ? [{ ...bill, doctorData, patientData }] : [];
  };
  return (sources.bills ?? [])
    .filter(({ billDate, checkoutURL }) => billDate && checkoutURL && filterByDate(filters.date, billDate))
    .filter(({ status, paymentStatus = null }) =>
      admits(filters.billStatus, ({ statuses }) => statuses[0] === status && statuses[1] === paymentStatus),
    )
    .flatMap(withPeople)
    .filter(({ doctorData }) => admits(filters.doctors, (id) => id === doctorData.id))
    .sort(sortBills);
}

const isUnsettled = ({ status }: Bill) => status === billTypes.UNSETTLED;

export const isRefunded = ({ status, paymentStatus, paymentDate }: Bill) =>
  paymentStatus === billPaymentStatusTypes.REFUNDED || (status === billTypes.VOID && !!paymentDate);

const sortBills = (a: Bill, b: Bill) =>
  Number(isUnsettled(b)) - Number(isUnsettled(a)) || (b.billDate ?? '').localeCompare(a.billDate ?? '');

export const amountOf = ({ rbgi, billAmount, chargeAmount }: Bill) => formatMoney(rbgi ? billAmount : chargeAmount);
export const billDay = (time?: string) => toPhil(time, dateFormat);
