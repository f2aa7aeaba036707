import { showError } from '@/core/snackbar/showMessage';

import { type DayId, isPast } from '../calendar/days';

/** Midnight may have come since a day was chosen. True where the patient has to choose anew. */
export function showErrorIfPast(day: DayId | null | undefined, first?: DayId): boolean {
  if (!day || !isPast(day, first)) return false;
  showError('Your preferred date has passed. Please choose another one.');
  return true;
}
