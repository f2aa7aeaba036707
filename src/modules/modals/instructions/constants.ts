export const ScreenName = 'Modal__GenericInstructionModal';

/** The guides of the app. The route param `__modifierKey` selects one of them. */
export const ModalKeys = {
  CouponRedemption: 'Coupons/RedemptionInstruction',
  HPTwoStep: 'HP/TwoStep',
  HPThreeStep: 'HP/ThreeStep',
  BookingInstructions: 'Booking/Instructions',
  HealthCardInstructions: 'HealthCard/Instructions',
  OrderPharmacy: 'Order/Pharmacy',
  HomeService: 'HomeServiceInstructions',
  HPExpress: 'HPExpress',
} as const;

export type GuideKey = (typeof ModalKeys)[keyof typeof ModalKeys];

/** Returns the name of a setting. Its value is the time at which the patient finished or skipped the guide. */
export const getFinalKey = (key: GuideKey) => `${ScreenName}.${key}`;
