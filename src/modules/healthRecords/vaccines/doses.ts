import type { Dayjs, ManipulateType } from 'dayjs';

import { philippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';

import { dayOf } from '../babies/age';
import type { ParentDose } from '../replies';
import { type Born, DoseStatuses, type VaccineEntry } from './types';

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
  return dayOf(birthdate).add(Number(count), unit as ManipulateType);
}

/** A dose is overdue from a whole month after its day. */
export function getDateStatus(status: number | undefined, isEditable: boolean, minAge?: string, baby?: Born) {
  if (status === DoseStatuses.taken) return 'Taken';
  if (status === DoseStatuses.skipped) return 'Skipped';
  const isLate = minAge && isEditable && philippineToday().diff(offsetBday(minAge, baby?.birthdate), 'month') >= 1;
  return isLate ? 'Overdue' : 'Due';
}

export const isTaken = ({ isEditable, status }: VaccineEntry): boolean => !isEditable || status === DoseStatuses.taken;

export const isUnmarked = ({ isEditable, status }: VaccineEntry): boolean => isEditable && !status;
