import type { Dayjs, ManipulateType } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';

import { toPhilippineDay } from '../babies/age';
import type { ParentEnteredDose } from '../schemas';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

type TextOrNumber = string | number | undefined;
type DoseIds = Pick<ParentEnteredDose, 'immunizationid' | 'doseno' | 'type'>;

/** The back end sends the same id as a string or as a number. */
export const isEqualAsText = (a: TextOrNumber, b: TextOrNumber): boolean => String(a ?? '') === String(b ?? '');

export const isSameDose = (a: DoseIds, b: DoseIds): boolean =>
  isEqualAsText(a.immunizationid, b.immunizationid) &&
  isEqualAsText(a.doseno, b.doseno) &&
  isEqualAsText(a.type, b.type);

export const addOrReplaceDose = <Dose extends DoseIds>(doses: Dose[], newDose: Dose): Dose[] => [
  newDose,
  ...doses.filter((dose) => !isSameDose(dose, newDose)),
];

/** Returns the day on which the baby reaches an age such as "6 weeks". */
export function offsetBday(minage: string, birthdate?: Time): Dayjs {
  const [count, unit = 'months'] = minage.toLowerCase().split(' ');
  return toPhilippineDay(birthdate).add(Number(count), unit as ManipulateType);
}

/** A dose is overdue from one month after its due day. Before that, the app shows it as "Due". */
export const isOverdue = (dueDay: Dayjs): boolean => getPhilippineToday().diff(dueDay, 'month') >= 1;

type DoseDetails = {
  /** The age at which the dose is due. */
  minAge?: string;
  status?: ParentEnteredDose['status'];
  /** The day on which the baby received the dose. */
  day?: Dayjs;
};

/** Returns a text such as "Taken: Mar 1, 2026". */
export function getDateStatus({ minAge = '', status, day }: DoseDetails, baby?: WithBirthdate): string {
  if (status === DoseStatuses.skipped) return 'Skipped';
  if (status === DoseStatuses.taken) return appendDay('Taken', day);
  const dueDay = offsetBday(minAge, baby?.birthdate);
  return appendDay(isOverdue(dueDay) ? 'Overdue' : 'Due', dueDay);
}

const appendDay = (statusText: string, day?: Dayjs) =>
  day?.isValid() ? `${statusText}: ${day.format(dateFormatShortMonth)}` : statusText;

/** Parents can edit all doses except those that the doctor has recorded. */
const isFromDoctor = ({ isEditable }: VaccineEntry): boolean => !isEditable;

export const isTaken = (dose: VaccineEntry): boolean => isFromDoctor(dose) || dose.status === DoseStatuses.taken;

export const isStillNeeded = (dose: VaccineEntry): boolean => !isFromDoctor(dose) && !dose.status;
