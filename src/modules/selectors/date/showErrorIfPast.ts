import { showError } from '@/core/snackbar/showMessage';

import { type DayId, isPast } from '../calendar/days';

/**
 * If the selected day is before `firstDay`, shows an error and returns true. By default, `firstDay` is today. A patient
 * who has selected a day before midnight may submit the form after midnight. Then the day can be in the past.
 */
export function showErrorIfPast(selectedDay: DayId | null | undefined, firstDay?: DayId): boolean {
  if (!selectedDay || !isPast(selectedDay, firstDay)) return false;
  showError('Your preferred date has passed. Please choose another one.');
  return true;
}
