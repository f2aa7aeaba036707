import { showError } from '@/core/snackbar/showMessage';

import { type DayId, isPast } from '../calendar/days';

/**
 * Shows an error if the selected day is before `firstDay`, which is today by default. Returns whether that is so. The
 * day can be in the past if the patient has selected it before midnight.
 */
export function showErrorIfPast(selectedDay: DayId | null | undefined, firstDay?: DayId): boolean {
  if (!selectedDay || !isPast(selectedDay, firstDay)) return false;
  showError('Your preferred date has passed. Please choose another one.');
  return true;
}
