import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { type PartsValue, withoutParts } from '@/core/dataProvider/useParts';

import { InitialData, type OrderLists } from './orderLists';
import { useServicesData } from './useServicesData';

export type ServicesDataValue = PartsValue & {
  data: OrderLists;
  /** Fetches at most once in 30 seconds, and goes on every 50. With both set it fetches at once in any case. */
  func__Refresh(force?: boolean, evenIfFresh?: boolean): void;
};

const withoutProvider: ServicesDataValue = { ...withoutParts, data: InitialData };

/** The account's orders, those on their way and those of the past, and how many of each are new. */
export const ServicesData = createDataProvider('_servicesData', withoutProvider, useServicesData);
