export const ScreenName = 'Modal__GenericInstructionModal';

/** The guides of the app; passed as `__modifierKey`. */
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

/** The name of the setting that is there once a guide was finished or skipped. */
export const getFinalKey = (key: GuideKey) => `${ScreenName}.${key}`;
