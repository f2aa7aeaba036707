import type { Dayjs, ManipulateType } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';

import { toPhilippineDay } from '../babies/age';
import type { ParentDose } from '../schemas';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

type Part = string | number | undefined;
type DoseName = Pick<ParentDose, 'immunizationid' | 'doseno' | 'type'>;

/** The server writes ids and numbers now as texts, now as numbers. */
export const isSame = (a: Part, b: Part): boolean => String(a ?? '') === String(b ?? '');

export const isSameDose = (a: DoseName, b: DoseName): boolean =>
  isSame(a.immunizationid, b.immunizationid) && isSame(a.doseno, b.doseno) && isSame(a.type, b.type);

export const withDose = <Dose extends DoseName>(doses: Dose[], dose: Dose): Dose[] => [
  dose,
  ...doses.filter((other) => !isSameDose(other, dose)),
];

/** The day on which a baby is of this age ("6 weeks"), as a Philippine wall-clock value: format it as it is. */
export function offsetBday(minage: string, birthdate?: Time): Dayjs {
  const [count, unit = 'months'] = minage.toLowerCase().split(' ');
  return toPhilippineDay(birthdate).add(Number(count), unit as ManipulateType);
}

type DoseStatus = { minAge?: string; status?: ParentDose['status']; day?: Dayjs };

/** As in "Taken: Mar 1, 2026", with the `day` on which it was given. A dose is overdue from a whole month after its day. */
export function getDateStatus({ minAge = '', status, day }: DoseStatus, baby?: WithBirthdate): string {
  if (status === DoseStatuses.skipped) return 'Skipped';
  const isGiven = status === DoseStatuses.taken;
  const shown = isGiven ? day : offsetBday(minAge, baby?.birthdate);
  const word = isGiven ? 'Taken' : getPhilippineToday().diff(shown, 'month') >= 1 ? 'Overdue' : 'Due';
  return shown?.isValid() ? `${word}: ${shown.format(dateFormatShortMonth)}` : word;
}

export const isTaken = ({ isEditable, status }: VaccineEntry): boolean => !isEditable || status === DoseStatuses.taken;

export const isUnmarked = ({ isEditable, status }: VaccineEntry): boolean => isEditable && !status;
