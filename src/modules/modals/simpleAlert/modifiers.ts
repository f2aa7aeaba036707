/*
 * Connects each alert key to a function that loads the alert's settings, mostly from the feature
 * that the alert belongs to. The `require` runs when the function is called, so importing this
 * table loads none of those features. A new alert needs both a key in `ModalKeys` and an entry
 * here.
 */
import type { ModifierTable } from '@/core/modifiers/types';

import type { AlertKey } from './types';

export const Modifiers: ModifierTable<AlertKey> = {
  ScreenshotError: () => require('./ScreenshotError').ScreenshotError,
  InviteCodeInfo: () => require('@/modules/inviteCodes/modifiers/InviteCodeInfo').InviteCodeInfo,
  Quorvela__CurrentlyUnavailable: () => require('@/modules/programs/modifiers/alerts').CurrentlyUnavailable,
  Quorvela__StillUnavailable: () => require('@/modules/programs/modifiers/alerts').StillUnavailable,
  Quorvela__NotYetOpen: () => require('@/modules/programs/modifiers/alerts').NotYetOpen,
  HealthCard: () => require('@/modules/booking/modifiers/alerts').HealthCardModal,
  VaRiroRush: () => require('@/modules/labs/modifiers/VaRiroRushModal').VaRiroRushModal,
  Booking__RetryRequest: () => require('@/modules/booking/modifiers/alerts').RetryRequest,
  Booking__DoctorNotAvailable: () => require('@/modules/booking/modifiers/alerts').DoctorNotAvailable,
  Booking__UnableToProcess: () => require('@/modules/booking/modifiers/alerts').UnableToProcess,
  Orders__UnavailableSurge: () => require('@/modules/orders/modifiers/unavailable').Surge,
  // Despite its name, this export is passed on without being called, just like the other settings.
  Orders__UnavailableBlockedDates: () => require('@/modules/orders/modifiers/unavailable').createBlockedDatesAlert,
  UnserviceableArea: () => require('@/modules/orders/modifiers/UnserviceableArea').UnserviceableArea,
};
