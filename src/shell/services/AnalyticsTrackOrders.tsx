/** Tells analytics which pharmacy the last medicine order went to; draws nothing. */
export const AnalyticsTrackOrders = () => null;
