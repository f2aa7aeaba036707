import type { Dayjs } from 'dayjs';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';

import { getDoctorAndPatient } from './labRequests';

export type LabOrderPrescription = {
  /** "brv" for a doctor's request. */
  source: 'brv' | 'custom';
  uploadid?: string;
  partial: false;
  token?: string;
  remarks: string;
};

export type LabOrderPatient<Test, Prescription = LabOrderPrescription> = {
  firstname?: string;
  middlename?: string;
  lastname?: string;
  /** 1 female, 0 male. */
  gender?: number;
  /** The pictures of a discount ID. */
  ids: string[];
  birthdate?: string;
  prescriptions: Prescription[];
  orderData: Test[];
};

export const prescriptionOf = ({ uploadid, token }: { uploadid?: string; token?: string }): LabOrderPrescription => ({
  source: token ? 'brv' : 'custom',
  uploadid,
  partial: false,
  token: token || undefined,
  remarks: '',
});

/** The instant at which a day, such as "2030-01-14", begins in the Philippines. */
export const midnightOf = (day: string): Dayjs => fromPhilMoment(toInstant(day).startOf('day'));

export function birthdateOf(day?: string | null): string | undefined {
  const midnight = midnightOf(day ?? '');
  return midnight.isValid() ? midnight.toISOString() : undefined;
}

export const idsOf = (pictures?: readonly { uploadid?: string }[] | null): string[] =>
  pictures?.flatMap(({ uploadid }) => uploadid ?? []) ?? [];

/** The last word is the last name. */
export function namesOf(contactPerson?: string | null) {
  const words = contactPerson?.match(/\S+/g) ?? [];
  return { firstname: words.slice(0, -1).join(' '), lastname: words.at(-1) ?? '' };
}

/** The patient of a record, in the terms of the laboratory's forms. */
export function patientOf(token?: string) {
  const { patient } = getDoctorAndPatient(token);
  if (!patient) return undefined;
  const { firstname, middlename, lastname } = patient;
  const gender = Number.parseInt(String(patient.gender), 10);
  return {
    names: { firstname, middlename, lastname },
    gender: Number.isNaN(gender) ? undefined : gender,
    birthday: toPhil(patient.birthdate, calendarDateFormat) || undefined,
  };
}

/** The first day on which a walk-in is expected: from tomorrow on, counted in UTC, and never a Sunday. */
export const getNextOpenDay = (day = getCurrentTime()): Dayjs => day.add(day.day() === 6 ? 2 : 1, 'day');

/** From 16:00 UTC on it is tomorrow in the Philippines already. */
export const getNextVisitDay = (now = getCurrentTime()): Dayjs =>
  getNextOpenDay(now.hour() >= 16 ? getNextOpenDay(now) : now);

/** Walk-ins are set for ten in the Philippine morning. */
export const getVisitTime = (day: Dayjs): number => day.startOf('day').hour(2).valueOf();

export const getNextOkDate = (now = getCurrentTime()): number => getVisitTime(getNextVisitDay(now));
