import type { RequestFailure } from '@/core/requests/RequestFailure';
import type { Callbacks } from '@/core/requests/settle';

import type { GroupedAppointments } from '../types';

export type AppointmentDataValue = {
  data: GroupedAppointments;
  /** Whether everything has come in once, so that an empty list means that there is nothing. */
  ready: boolean;
  /** True also while the account's patient records are being refreshed. */
  refreshing: boolean;
  /** Why the last refresh didn't bring everything. */
  failure?: Partial<RequestFailure>;
  /** Whether a refresh was stopped, until `func__UndoAbort`. */
  aborted: boolean;
  /** Fetches what is more than a few seconds old, or by force everything. Calls that come close together count as one. */
  func__Refresh(force?: boolean): void;
  /** Fetches the account's patient records first. */
  func__ManualRefresh(): void;
  /** Stops the refresh that is under way. */
  func__Abort(): void;
  func__UndoAbort(): void;
  /** Fetches one record's appointments of today and later, and gives only these. */
  func__FetchFromToken(token: string, callbacks?: Callbacks<GroupedAppointments, unknown>): void;
};

export const emptyGroups: GroupedAppointments = {
  combined: [],
  action_required: [],
  now: [],
  future: [],
  pending: [],
  declined: [],
  ignored: [],
};
