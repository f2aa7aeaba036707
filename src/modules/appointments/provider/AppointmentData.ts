import { EMPTY_VALUES } from '@/core/values';
import { createDataProvider } from '@/modules/queueTokens/providers/createDataProvider';

import { type AppointmentDataValue, emptyGroups } from './appointmentDataValue';
import { useAppointmentData } from './useAppointmentData';

const withoutProvider: AppointmentDataValue = {
  data: emptyGroups,
  ready: false,
  refreshing: false,
  aborted: false,
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__ManualRefresh: EMPTY_VALUES.emptyFunction,
  func__Abort: EMPTY_VALUES.emptyFunction,
  func__UndoAbort: EMPTY_VALUES.emptyFunction,
  func__FetchFromToken: EMPTY_VALUES.emptyFunction,
};

/** The appointments, requests and invitations of all the account's patient records, kept fresh and grouped. */
export const AppointmentData = createDataProvider('_appointmentData', withoutProvider, useAppointmentData);
