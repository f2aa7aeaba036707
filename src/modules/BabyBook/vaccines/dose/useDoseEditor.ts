import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { showSuccess } from '@/core/snackbar/showMessage';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { apiDayFormat } from '@/modules/healthRecords/constants';
import { isSameDose, offsetBday } from '@/modules/healthRecords/vaccines/doses';
import { DoseStatuses, type VaccineEntry } from '@/modules/healthRecords/vaccines/types';

import { showUnexpectedError } from '../../showUnexpectedError';
import type { SortMode } from '../constants';
import { type DoseChoice, getAnalyticsName, statusEventNames } from './doseTexts';
import { saveDose, useParentDoses } from './useParentDoses';

const updated = 'Vaccine status has been updated';

/** What the parent has chosen for a dose, and the way to change it. */
export function useDoseEditor(entry: VaccineEntry, mode: SortMode) {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const { choices, marks } = useParentDoses(token);
  const dose = { immunizationid: entry.id, doseno: entry.doseno, type: entry.vaccineType };
  const mark = [...choices, ...marks].find((one) => isSameDose(one, dose));

  const marked: DoseChoice = { status: mark?.status ?? DoseStatuses.notTaken };
  if (marked.status === DoseStatuses.taken) marked.day = toPhil(mark?.dateadministered, calendarDateFormat);

  function dateOf({ status, day = '' }: DoseChoice) {
    if (status === DoseStatuses.taken) return toInstant(day);
    return status === DoseStatuses.skipped ? getPhilippineToday() : offsetBday(entry.minAge ?? '', baby?.birthdate);
  }

  async function updateStatus(choice: DoseChoice) {
    const { status } = choice;
    const dateadministered = dateOf(choice).format(apiDayFormat);
    const event = {
      ...generateAnalyticsBabyParams(),
      name: getAnalyticsName(entry, mode),
      status: statusEventNames[status],
    };
    if (await saveDose({ token, ...dose, status, dateadministered }))
      showSuccess(updated, { pointerEvents: 'auto', fallbackToRoot: true });
    else showUnexpectedError();
    babyBookEventLogger('vaccine_save', event);
  }

  return { baby, marked, updateStatus };
}
