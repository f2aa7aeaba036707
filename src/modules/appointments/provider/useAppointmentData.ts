import { useMemo } from 'react';

import { getStartOfPhilippineDay } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';

import { appointmentsMapperV2, hasSameRecordsAndDoctors } from '../groups/appointmentsMapperV2';
import type { AppointmentDataValue } from './AppointmentData';
import { func__FetchFromToken } from './fetchFromToken';
import { useRefresh } from './useRefresh';

export function useAppointmentData(): AppointmentDataValue {
  const data = useGroupedAppointments();
  const refreshState = useRefresh();
  return useMemo(() => ({ ...refreshState, data, func__FetchFromToken }), [refreshState, data]);
}

function useGroupedAppointments() {
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const DoctorPatientsList = useAppSelector((state) => state.DoctorPatientsList, hasSameRecordsAndDoctors);
  const EventsList = useAppSelector((state) => state.EventsList);
  const Invites = useAppSelector((state) => state.Invites);
  const serverClockOffset = useAppSelector((state) => state.Time.delta);
  const startOfToday = getStartOfPhilippineDay(serverClockOffset).valueOf();
  // `startOfToday` is a dependency because tomorrow's appointments become today's at midnight.
  return useMemo(
    () => appointmentsMapperV2({ patientRecords, DoctorPatientsList, EventsList, Invites, serverClockOffset }),
    [patientRecords, DoctorPatientsList, EventsList, Invites, serverClockOffset, startOfToday],
  );
}
