import { toInstant } from '@/core/dates/instants';

import { DeniedEventsMapper } from '../constants';
import type { AppointmentRecord } from '../types';

type Text = string | undefined;

/** Soonest first, and last what has no readable time. */
const inOrder = (a: Text, b: Text) => Math.sign(timeOf(a) - timeOf(b));

const timeOf = (text: Text) => toInstant(text).valueOf() || Number.MAX_VALUE;

const expiryOf = ({ expirydate, starttime, date }: AppointmentRecord) => expirydate || starttime || date;

export const sortByNearestExpiryOrDate = (a: AppointmentRecord, b: AppointmentRecord): number =>
  inOrder(expiryOf(a), expiryOf(b));

const dayOf = ({ starttime, date }: AppointmentRecord) => starttime || date;

const isRefused = ({ status }: AppointmentRecord) => Boolean(status && DeniedEventsMapper[status]);

/** What was refused or cancelled comes after the rest, the latest first. */
export function sortByNearestDate(a: AppointmentRecord, b: AppointmentRecord): number {
  if (isRefused(a) !== isRefused(b)) return isRefused(a) ? 1 : -1;
  return isRefused(a) ? inOrder(dayOf(b), dayOf(a)) : inOrder(dayOf(a), dayOf(b));
}
