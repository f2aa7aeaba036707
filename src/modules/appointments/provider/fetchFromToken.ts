import { store } from '@/core/store/store';
import { validRecordOf } from '@/modules/accounts/validRecord';

import { appointmentsMapperV2 } from '../groups/appointmentsMapperV2';
import { fetchLists } from '../lists';
import type { GroupedAppointments } from '../types';

export async function func__FetchFromToken(token: string): Promise<GroupedAppointments> {
  const record = validRecordOf(token);
  if (!record) throw new Error('token not found');
  await fetchLists(record, ['future']);
  const { EventsList, Time, ...state } = store.getState();
  const taken = { ...EventsList, pending: {}, denied: {}, newRequests: [] };
  return appointmentsMapperV2({ ...state, EventsList: taken, records: [record], delta: Time.delta });
}
