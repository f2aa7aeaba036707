import type { Dayjs } from 'dayjs';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { convertPhilippineTimeToUTC, toPhil } from '@/core/dates/philippineTime';

import { getDoctorAndPatient } from './labRequests';

export type LabOrderPrescription = {
  /** "brv" for a doctor's lab request, "custom" for an uploaded file. */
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
  /** 0 for male, 1 for female. */
  gender?: number;
  /** The upload ids of the pictures of a discount ID. */
  ids: string[];
  birthdate?: string;
  /** The lab requests. */
  prescriptions: Prescription[];
  /** The tests that the patient has selected from the catalogue. */
  orderData: Test[];
};

type UploadedFile = { uploadid?: string; token?: string };

export const createLabRequestPayload = ({ uploadid, token }: UploadedFile): LabOrderPrescription => ({
  source: token ? 'brv' : 'custom',
  uploadid,
  partial: false,
  token: token || undefined,
  remarks: '',
});

/** Returns the time at which a day, such as "2030-01-14", begins in the Philippines. */
export const getPhilippineMidnight = (day: string): Dayjs => convertPhilippineTimeToUTC(toInstant(day).startOf('day'));

export function formatBirthdate(day?: string | null): string | undefined {
  const midnight = getPhilippineMidnight(day ?? '');
  return midnight.isValid() ? midnight.toISOString() : undefined;
}

export function getUploadIDs(files?: readonly UploadedFile[] | null): string[] {
  const uploadIDs = files?.map(({ uploadid }) => uploadid) ?? [];
  return uploadIDs.filter((uploadID) => uploadID != null);
}

/** Splits a full name. The last word is the last name. */
export function splitName(fullName?: string | null) {
  const words = fullName?.match(/\S+/g) ?? [];
  return { firstname: words.slice(0, -1).join(' '), lastname: words.at(-1) ?? '' };
}

/** Returns the data of the patient in a patient record, converted to the values of the laboratory's forms. */
export function getRecordPatient(token?: string) {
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

const SATURDAY = 6;

/** Returns the next day that isn't a Sunday. */
export function getNextOpenDay(day = getCurrentTime()): Dayjs {
  const daysToAdd = day.day() === SATURDAY ? 2 : 1;
  return day.add(daysToAdd, 'day');
}

/** At this hour in UTC, the next day begins in the Philippines. */
const PHILIPPINE_MIDNIGHT_HOUR = 16;

/** Returns the next day on which a walk-in is possible, at the earliest tomorrow. `currentTime` must be in UTC. */
export function getNextWalkInDay(currentTime = getCurrentTime()): Dayjs {
  const nextOpenDay = getNextOpenDay(currentTime);
  const isAlreadyTomorrowInPhilippines = currentTime.hour() >= PHILIPPINE_MIDNIGHT_HOUR;
  return isAlreadyTomorrowInPhilippines ? getNextOpenDay(nextOpenDay) : nextOpenDay;
}

/** This hour in UTC is 10 AM in the Philippines. */
const WALK_IN_HOUR = 2;

export const getWalkInTime = (day: Dayjs): number => day.startOf('day').hour(WALK_IN_HOUR).valueOf();

/** Returns the time of a walk-in that is booked at `currentTime`: 10 AM in the Philippines on the next possible day. */
export const getNextOkDate = (currentTime = getCurrentTime()): number => getWalkInTime(getNextWalkInDay(currentTime));
