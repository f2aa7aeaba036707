import { EMPTY_VALUES } from '@/core/values';
import { createDataProvider, type RefreshableData } from '@/modules/queueTokens/providers/createDataProvider';

import { InitialData, type OrderLists } from './orderLists';
import { useServicesData } from './useServicesData';

/** A refresh can be told to start although one is under way, and although the last one was less than 30 seconds ago. */
export type ServicesDataValue = RefreshableData<OrderLists, [force?: boolean, evenIfFresh?: boolean]>;

const withoutProvider: ServicesDataValue = {
  ready: false,
  refreshing: false,
  data: InitialData,
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

/** The account's orders, those on their way and those of the past, and how many of each are new. */
export const ServicesData = createDataProvider('_servicesData', withoutProvider, useServicesData);
