import { showError } from '@/core/snackbar/showMessage';

import { type CalendarDate, getToday, isDayBefore } from '../calendar/days';

/**
 * Shows an error and returns true if the selected day is before `firstDay`, which is today by default. For example, the
 * patient can select today, but submit the form after midnight.
 */
export function showErrorIfPast(selectedDay: CalendarDate | null | undefined, firstDay = getToday()): boolean {
  if (!selectedDay || !isDayBefore(selectedDay, firstDay)) return false;
  showError('Your preferred date has passed. Please choose another one.');
  return true;
}
