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
import { type DoseFormValues, getAnalyticsName, statusEventNames } from './doseTexts';
import { saveDose, useParentDoses } from './useParentDoses';

const successMessage = 'Vaccine status has been updated';

/** Returns the status that the user has already selected for a dose, and a function that changes this status. */
export function useDoseEditor(vaccineEntry: VaccineEntry, sortMode: SortMode) {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const { unsavedDoses, parentDoses } = useParentDoses(token);
  const { id: immunizationid, doseno, vaccineType: type, minAge = '' } = vaccineEntry;
  const doseIds = { immunizationid, doseno, type };
  const parentDose = [...unsavedDoses, ...parentDoses].find((dose) => isSameDose(dose, doseIds));

  const initialValues: DoseFormValues = { status: parentDose?.status ?? DoseStatuses.notTaken };
  if (initialValues.status === DoseStatuses.taken) {
    initialValues.day = toPhil(parentDose?.dateadministered, calendarDateFormat);
  }

  function getDateToSend({ status, day = '' }: DoseFormValues) {
    if (status === DoseStatuses.taken) return toInstant(day);
    if (status === DoseStatuses.skipped) return getPhilippineToday();
    // The dose is still to be taken, so send the day on which it is due.
    return offsetBday(minAge, baby?.birthdate);
  }

  async function updateStatus(formValues: DoseFormValues) {
    const { status } = formValues;
    const dateadministered = getDateToSend(formValues).format(apiDayFormat);
    const eventParams = {
      ...generateAnalyticsBabyParams(),
      name: getAnalyticsName(vaccineEntry, sortMode),
      status: statusEventNames[status],
    };
    const isSaved = await saveDose({ token, ...doseIds, status, dateadministered });
    if (isSaved) showSuccess(successMessage, { pointerEvents: 'auto', fallbackToRoot: true });
    else showUnexpectedError();
    babyBookEventLogger('vaccine_save', eventParams);
  }

  return { baby, initialValues, updateStatus };
}
