import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';

import { appointmentsMapperV2 } from '../groups/appointmentsMapperV2';
import { fetchAndStoreLists } from '../lists';
import type { GroupedAppointments } from '../types';

export async function func__FetchFromToken(token: string): Promise<GroupedAppointments> {
  const record = getValidRecord(token);
  if (!record) throw new Error('token not found');
  await fetchAndStoreLists(record, ['future']);
  const { EventsList, Time, ...state } = store.getState();
  const acceptedOnly = { ...EventsList, pending: {}, denied: {}, newRequests: [] };
  return appointmentsMapperV2({ ...state, EventsList: acceptedOnly, records: [record], delta: Time.delta });
}
