import type { RouteArgs } from '@/core/navigation/Route';
import { store } from '@/core/store/store';
import { getPartnerBlockedDatesStatus } from '@/modules/orders/partners/hours';
import { addDays, type CalendarDate, getToday } from '@/modules/selectors/calendar/days';
import { showErrorIfPast } from '@/modules/selectors/date/showErrorIfPast';

/** Returns the route of an alert if the laboratory accepts no orders today. */
export function getBlockedTodayAlert(partnercode: string): RouteArgs<'Modal__GenericSimpleAlertModal'> | undefined {
  const { partners } = store.getState().Partner;
  const { hasBlockedDates: isBlockedToday, blockedDates } = getPartnerBlockedDatesStatus(partners, partnercode);
  if (!isBlockedToday) return undefined;
  return ['Modal__GenericSimpleAlertModal', { __modifierKey: 'Orders__UnavailableBlockedDates', blockedDates }];
}

/**
 * If the selected date can no longer be booked, shows an error and returns true. Tests can be booked for tomorrow at
 * the earliest.
 */
export function showErrorIfTooLate(selectedDate?: CalendarDate | null): boolean {
  const tomorrow = addDays(getToday(), 1);
  return showErrorIfPast(selectedDate, tomorrow);
}
