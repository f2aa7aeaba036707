import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { EMPTY_VALUES } from '@/core/values';

import type { GroupedAppointments } from '../types';
import { useAppointmentData } from './useAppointmentData';

export type AppointmentDataValue = {
  data: GroupedAppointments;
  /** Whether everything has come in once, so that an empty list means that there is nothing. */
  ready: boolean;
  /** True also while the account's patient records are being refreshed. */
  refreshing: boolean;
  /** Why the last refresh didn't bring everything. */
  failure?: Partial<RequestFailure>;
  /** When each part of a refresh last came in, in UTC: "getAllInvites", or "Appointments-" with a record and a list. */
  successTimestamps: Record<string, string>;
  /** Whether a refresh was stopped, until `func__UndoAbort`. */
  aborted: boolean;
  /** Fetches what is more than a few seconds old, or by force everything. Calls that come close together count as one. */
  func__Refresh(force?: boolean): void;
  /** Fetches the account's patient records first. */
  func__ManualRefresh(): void;
  /** Takes what the store holds for all there is, without a fetch, and goes on. */
  func__CreateData(then?: (force: true) => void): void;
  /** Does nothing: no refresh comes by itself. One that is under way ends by `func__Abort`. */
  func__StopAll(): void;
  /** Stops the refresh that is under way. */
  func__Abort(): void;
  func__UndoAbort(): void;
  /** Fetches one record's appointments of today and later, and gives only these. */
  func__FetchFromToken(token: string): Promise<GroupedAppointments>;
};

const withoutProvider: AppointmentDataValue = {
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

/** The appointments, requests and invitations of all the account's patient records, kept fresh and grouped. */
export const AppointmentData = createDataProvider('_appointmentData', withoutProvider, useAppointmentData);
