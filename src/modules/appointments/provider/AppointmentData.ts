import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { EMPTY_VALUES } from '@/core/values';

import type { GroupedAppointments } from '../types';
import { useAppointmentData } from './useAppointmentData';

export type AppointmentDataValue = {
  data: GroupedAppointments;
  /** Whether everything was loaded at least once. Before that, an empty list can mean that data is missing. */
  ready: boolean;
  /** Also true while the account's patient records are being refreshed. */
  refreshing: boolean;
  /** The error of the last refresh, if some data could not be loaded. */
  failure?: Partial<RequestFailure>;
  /** When each task of a refresh last succeeded, in UTC. Keys such as "getAllInvites", "Appointments-<token>_<list>". */
  successTimestamps: Record<string, string>;
  /** True after `func__Abort`, until `func__UndoAbort`. */
  aborted: boolean;
  /** Fetches stale data, or all data with `force`. Debounced. */
  func__Refresh(force?: boolean): void;
  /** Fetches the account's patient records first, then stale data. */
  func__ManualRefresh(): void;
  /** Sets `ready` without fetching, so that the stored data is shown, and runs the callback. */
  func__CreateData(callback?: (force: true) => void): void;
  /** Does nothing, because this provider has no polling to stop. Use `func__Abort` to stop a running refresh. */
  func__StopAll(): void;
  /** Stops the running refresh. */
  func__Abort(): void;
  func__UndoAbort(): void;
  /** Fetches the upcoming appointments of one patient record, and returns only these. */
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

/** Provides the appointments, booking requests and invitations of all patient records of the account, in groups. */
export const AppointmentData = createDataProvider('_appointmentData', defaultValue, useAppointmentData);
