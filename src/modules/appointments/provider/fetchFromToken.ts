import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';

import { appointmentsMapperV2 } from '../groups/appointmentsMapperV2';
import { fetchAndStoreLists } from '../lists';
import type { GroupedAppointments } from '../types';

/**
 * Fetches the accepted appointments of one patient record. The groups in the result contain only these appointments,
 * and the account's invitations.
 */
export async function func__FetchFromToken(token: string): Promise<GroupedAppointments> {
  const patientRecord = getValidRecord(token);
  if (!patientRecord) throw new Error('token not found');
  await fetchAndStoreLists(patientRecord, ['future']);
  const { DoctorPatientsList, EventsList, Invites, Time } = store.getState();
  return appointmentsMapperV2({
    patientRecords: [patientRecord],
    DoctorPatientsList,
    EventsList: { ...EventsList, pending: {}, denied: {}, newRequests: [] },
    Invites,
    serverClockOffset: Time.delta,
  });
}
