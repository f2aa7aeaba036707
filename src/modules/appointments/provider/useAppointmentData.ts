import { useMemo } from 'react';

import { philToday } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';

import { appointmentsMapperV2, hasSameAppointmentDetails } from '../groups/appointmentsMapperV2';
import type { AppointmentDataValue } from './AppointmentData';
import { func__FetchFromToken } from './fetchFromToken';
import { useRefresh } from './useRefresh';

export function useAppointmentData(): AppointmentDataValue {
  const data = useGroupedAppointments();
  const refreshState = useRefresh();
  return useMemo(() => ({ ...refreshState, data, func__FetchFromToken }), [refreshState, data]);
}

function useGroupedAppointments() {
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const DoctorPatientsList = useAppSelector((state) => state.DoctorPatientsList, hasSameAppointmentDetails);
  const EventsList = useAppSelector((state) => state.EventsList);
  const Invites = useAppSelector((state) => state.Invites);
  const delta = useAppSelector((state) => state.Time.delta);
  const today = philToday(delta).valueOf();
  // `today` is a dependency because the groups change at midnight.
  return useMemo(
    () => appointmentsMapperV2({ records, DoctorPatientsList, EventsList, Invites, delta }),
    [records, DoctorPatientsList, EventsList, Invites, delta, today],
  );
}
