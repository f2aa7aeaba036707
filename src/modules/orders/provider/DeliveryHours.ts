import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import type { PartnerRecord } from '../partners/replies';
import { useDeliveryHours } from './useDeliveryHours';

export type DeliveryHoursValue = {
  /** Whether the partners are known. */
  ready: boolean;
  data: {
    /** The pharmacy that delivers in the capital region; a placeholder where none does. */
    pharmacyObject: PartnerRecord | undefined;
    partnercode: string;
    /** Whether an order of now is delivered today. */
    isSameDay: boolean;
  };
  /** Looks at the clock again. */
  func__Refresh(): void;
  /** The same, and goes on. */
  func__CreateData(then?: () => void): void;
  /** These do nothing: no look at the clock comes by itself. */
  func__DestroyInterval(): void;
  func__StopAll(): void;
};

const withoutProvider: DeliveryHoursValue = {
  ready: false,
  data: { pharmacyObject: undefined, partnercode: '', isSameDay: false },
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

/** Who delivers medicines in the capital region, and how soon. */
export const DeliveryHours = createDataProvider('_deliveryHours', withoutProvider, useDeliveryHours);
