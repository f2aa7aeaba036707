import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { EMPTY_VALUES } from '@/core/values';

import type { GroupedAppointments } from '../types';
import { useAppointmentData } from './useAppointmentData';

export type AppointmentDataValue = {
  data: GroupedAppointments;
  /** Whether all appointments were loaded at least once. Before that, a list can be empty because data is missing. */
  ready: boolean;
  /** Whether the appointments or the account's patient records are being refreshed. */
  refreshing: boolean;
  /** Why the last refresh failed. `undefined` if all data was loaded. */
  failure?: Partial<RequestFailure>;
  /**
   * When each request last succeeded, in UTC. The keys are names such as "getAllInvites", "Appointments-token_pending".
   */
  successTimestamps: Record<string, string>;
  aborted: boolean;
  /** Fetches the data that is stale, or all data if `force` is true. Debounced. */
  func__Refresh(force?: boolean): void;
  /** Fetches the account's patient records, and then the stale appointments. */
  func__ManualRefresh(): void;
  /** Sets `ready` to true without a request, so that the screens show the stored data. Then calls the callback. */
  func__CreateData(callback?: (force: true) => void): void;
  /** Does nothing, because this provider doesn't poll. To stop a running refresh, call `func__Abort`. */
  func__StopAll(): void;
  /** Stops the running refresh, and the retries of failed requests. A refresh that hasn't started yet still starts. */
  func__Abort(): void;
  func__UndoAbort(): void;
  /** Fetches and returns the accepted appointments of one patient record. */
  func__FetchFromToken(token: string): Promise<GroupedAppointments>;
};

const defaultValue: AppointmentDataValue = {
  data: { combined: [], action_required: [], now: [], future: [], pending: [], declined: [], ignored: [] },
  ready: false,
  refreshing: false,
  aborted: false,
  successTimestamps: {},
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__ManualRefresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
  func__Abort: EMPTY_VALUES.emptyFunction,
  func__UndoAbort: EMPTY_VALUES.emptyFunction,
  func__FetchFromToken: () => Promise.reject(),
};

/** Provides the account's appointments, booking requests and invitations, in the groups that the screens show. */
export const AppointmentData = createDataProvider('_appointmentData', defaultValue, useAppointmentData);
