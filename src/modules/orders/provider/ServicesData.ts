import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiRead, type MultiReadValue } from '@/core/dataProvider/useMultiRead';

import { InitialData, type OrderLists } from './orderLists';
import { useServicesData } from './useServicesData';

export type ServicesDataValue = MultiReadValue & {
  data: OrderLists;
  /**
   * Fetches the orders now and every 50 seconds, unless they were fetched in the last 30 seconds. If both parameters are
   * true, it always fetches them.
   */
  func__Refresh(force?: boolean, evenIfFresh?: boolean): void;
};

const defaultValue: ServicesDataValue = { ...emptyMultiRead, data: InitialData };

/** The account's ongoing and past orders. Also counts the unread ones. */
export const ServicesData = createDataProvider('_servicesData', defaultValue, useServicesData);
