import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import type { PartnerRecord } from '../partners/schemas';
import { useDeliveryHours } from './useDeliveryHours';

export type DeliveryHoursValue = {
  /** Whether `pharmacyObject` is loaded. */
  ready: boolean;
  data: {
    /**
     * The pharmacy for the capital region, or a placeholder if no pharmacy delivers there. `undefined` until the
     * pharmacies are loaded.
     */
    pharmacyObject: PartnerRecord | undefined;
    partnercode: string;
    /** Whether an order placed now would be delivered today. */
    isSameDay: boolean;
  };
  /** Updates `isSameDay` immediately. Without this call, the value is updated once a minute. */
  func__Refresh(): void;
  /** Updates `isSameDay`, then calls `callback`. */
  func__CreateData(callback?: () => void): void;
  /** Does nothing, like `func__StopAll`. These functions only exist because all data providers have them. */
  func__DestroyInterval(): void;
  func__StopAll(): void;
};

const defaultValue: DeliveryHoursValue = {
  ready: false,
  data: { pharmacyObject: undefined, partnercode: '', isSameDay: false },
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

/** Provides the pharmacy for the capital region, and whether it would deliver an order on the same day. */
export const DeliveryHours = createDataProvider('_deliveryHours', defaultValue, useDeliveryHours);
