import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';

import type { AppointmentRecord } from '../types';
import { isOff } from './stages';

type Text = string | undefined;

/** Soonest first, and last what has no readable time. */
const inOrder = (a: Text, b: Text) => Math.sign(timeOf(a) - timeOf(b));

const timeOf = (text: Text) => toInstant(text).valueOf() || Number.MAX_VALUE;

const expiryOf = ({ expirydate, starttime, date }: AppointmentRecord) => expirydate || starttime || date;

export const sortByNearestExpiryOrDate = (a: AppointmentRecord, b: AppointmentRecord): number =>
  inOrder(expiryOf(a), expiryOf(b));

const dayOf = ({ starttime, date }: AppointmentRecord) => starttime || date;

/** What was refused, cancelled or moved comes after the rest, the latest first. */
export function sortByNearestDate(a: AppointmentRecord, b: AppointmentRecord): number {
  if (isOff(a) !== isOff(b)) return isOff(a) ? 1 : -1;
  return isOff(a) ? inOrder(dayOf(b), dayOf(a)) : inOrder(dayOf(a), dayOf(b));
}

/** Of a request that the patient took back, nobody says when that was. */
const refusedAt = ({ status, responsedate, requestdate, date }: AppointmentRecord) =>
  toInstant(responsedate || (status === 'cancelled' && requestdate) || date || '').valueOf() || 0;

export const sortByLatestRefusal = (a: AppointmentRecord, b: AppointmentRecord): number => refusedAt(b) - refusedAt(a);

/** The refusals since yesterday began. */
export function newRefusals(declined: AppointmentRecord[], now: Dayjs): AppointmentRecord[] {
  const yesterday = now.startOf('day').subtract(1, 'day').valueOf();
  return declined.filter((record) => refusedAt(record) > yesterday);
}
