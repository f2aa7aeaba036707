/** First the patient pays, and then the doctor accepts or declines. All statuses except the first two are final. */
export const ODBookingStatus = {
  forApproval: 1,
  forPayment: 2,
  accepted: 3,
  declined: 4,
  cancelled: 5,
  unanswered: 6,
  paymentExpired: 7,
} as const;

/** The `result` of a new booking if the patient already has an active one. */
export const HAS_ACTIVE_BOOKING = -1;

export const CancelResults = { cancelled: 1, alreadyAccepted: -1 } as const;
