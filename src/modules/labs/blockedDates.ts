import type { RouteArgs } from '@/core/navigation/Route';
import { store } from '@/core/store/store';
import { getPartnerBlockedDatesStatus } from '@/modules/orders/partners/hours';
import { addDays, type DayId, getTodayId } from '@/modules/selectors/calendar/days';
import { showErrorIfPast } from '@/modules/selectors/date/showErrorIfPast';

/** The alert to open in place of sending, where the laboratory takes no orders today. */
export function blockedAlert(partnercode: string): RouteArgs<'Modal__GenericSimpleAlertModal'> | undefined {
  const { hasBlockedDates, blockedDates } = getPartnerBlockedDatesStatus(
    store.getState().Partner.partners,
    partnercode,
  );
  if (!hasBlockedDates) return undefined;
  return ['Modal__GenericSimpleAlertModal', { __modifierKey: 'Orders__UnavailableBlockedDates', blockedDates }];
}

/** Tests are booked for tomorrow at the earliest. */
export const tellIfTooLate = (day?: DayId | null) => showErrorIfPast(day, addDays(getTodayId(), 1));
