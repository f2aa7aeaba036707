import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiQuery, type MultiQueryValue } from '@/core/dataProvider/useMultiQuery';

import { InitialData, type OrderLists } from './orderLists';
import { useServicesData } from './useServicesData';

export type ServicesDataValue = MultiQueryValue & {
  data: OrderLists;
  /**
   * Fetches the orders, and repeats this every 50 seconds. Set both parameters to fetch them even if a request is in
   * flight or has just ended: one parameter alone has no effect.
   */
  func__Refresh(evenIfInFlight?: boolean, evenIfRecentlyFetched?: boolean): void;
};

const defaultValue: ServicesDataValue = { ...emptyMultiQuery, data: InitialData };

/** Provides the account's ongoing and past orders, and counts the unread orders. */
export const ServicesData = createDataProvider('_servicesData', defaultValue, useServicesData);
