import { toObjectEnum } from '@/core/values';

export const ScreenName = 'Modal__GenericSimpleAlertModal';

/** The alerts of the app. The route param `__modifierKey` selects one of them. */
export const ModalKeys = toObjectEnum([
  'ScreenshotError',
  'InviteCodeInfo',
  'Quorvela__CurrentlyUnavailable',
  'Quorvela__StillUnavailable',
  'Quorvela__NotYetOpen',
  'HealthCard',
  'VaRiroRush',
  'Booking__RetryRequest',
  'Booking__DoctorNotAvailable',
  'Booking__UnableToProcess',
  'Orders__UnavailableSurge',
  'Orders__UnavailableBlockedDates',
  'UnserviceableArea',
]);
