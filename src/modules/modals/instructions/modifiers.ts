/*
 * Connects the key of a guide to the code that holds its settings. Each `require` runs inside a
 * function, so importing this table doesn't load the pharmacy, booking or labs modules; that
 * happens when the entry of a guide is called.
 */
import type { ModifierTable } from '@/core/modifiers/types';

import { type GuideKey, ModalKeys } from './constants';

export const Modifiers: ModifierTable<GuideKey> = {
  // The paths must stay literal strings, because the bundler resolves them at build time.
  [ModalKeys.CouponRedemption]: () => require('@/modules/pharmacy/modifiers/guides').CouponRedemption,
  [ModalKeys.OrderPharmacy]: () => require('@/modules/pharmacy/modifiers/guides').OrderPharmacy,
  [ModalKeys.BookingInstructions]: () => require('@/modules/booking/modifiers/guides').BookingInstructions,
  [ModalKeys.HealthCardInstructions]: () => require('@/modules/booking/modifiers/guides').HealthCardInstructions,
  [ModalKeys.HPTwoStep]: () => require('@/modules/labs/modifiers/walkInGuides').HPTwoStep,
  [ModalKeys.HPThreeStep]: () => require('@/modules/labs/modifiers/walkInGuides').HPThreeStep,
  [ModalKeys.HomeService]: () => require('@/modules/labs/modifiers/homeServiceGuide').HomeService,
  [ModalKeys.HPExpress]: () => require('@/modules/labs/modifiers/expressGuide').HPExpress,
};
