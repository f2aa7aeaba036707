import { store } from '@/core/store/store';
import { getPatientRecord } from '@/modules/accounts/patientRecord';

import { appointmentsMapperV2 } from '../groups/appointmentsMapperV2';
import { fetchAndStoreLists } from '../lists';
import type { GroupedAppointments } from '../types';

/** Fetches the accepted appointments of one patient record. The result also contains the account's invitations. */
export async function func__FetchFromToken(token: string): Promise<GroupedAppointments> {
  const patientRecord = getPatientRecord(token);
  if (!patientRecord) throw new Error('token not found');
  // The list `future` is enough, because its response also contains today's appointment.
  await fetchAndStoreLists(patientRecord, ['future']);
  const { DoctorPatientsList, EventsList, Invites, Time } = store.getState();
  const listsWithoutRequests = { ...EventsList, pending: {}, denied: {}, newRequests: [] };
  return appointmentsMapperV2({
    patientRecords: [patientRecord],
    DoctorPatientsList,
    EventsList: listsWithoutRequests,
    Invites,
    serverClockOffset: Time.delta,
  });
}
