import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import { InitialData, type OrderLists } from './orderLists';
import { useServicesData } from './useServicesData';

export type ServicesDataValue = {
  /** Whether `data` was built once. */
  ready: boolean;
  refreshing: boolean;
  /** Whether the last fetch failed. */
  hasFailed: boolean;
  data: OrderLists;
  /** Fetches, by force although a fetch is under way; the last one may be less than 30 seconds ago only if told so. */
  func__Refresh(force?: boolean, evenIfFresh?: boolean): void;
  /**
   * Builds `data` anew from the store, without a fetch. What follows is told to go on in any case, so that a screen can
   * pass `func__Refresh`.
   */
  func__CreateData(then?: (force: true) => void): void;
  /** Ends the periodic refresh. */
  func__DestroyInterval(): void;
  /** Rests while the screen that uses it is hidden. */
  func__StopAll(): void;
};

const withoutProvider: ServicesDataValue = {
  ready: false,
  refreshing: false,
  hasFailed: false,
  data: InitialData,
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

/** The account's orders, those on their way and those of the past, and how many of each are new. */
export const ServicesData = createDataProvider('_servicesData', withoutProvider, useServicesData);
