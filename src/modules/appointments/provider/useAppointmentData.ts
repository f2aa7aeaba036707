import { useMemo } from 'react';

import { philToday } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';

import { appointmentsMapperV2, groupAlike } from '../groups/appointmentsMapperV2';
import type { AppointmentDataValue } from './AppointmentData';
import { func__FetchFromToken } from './fetchFromToken';
import { useRefresh } from './useRefresh';

export function useAppointmentData(): AppointmentDataValue {
  const data = useGroups();
  const refresh = useRefresh();
  return useMemo(() => ({ ...refresh, data, func__FetchFromToken }), [refresh, data]);
}

function useGroups() {
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const DoctorPatientsList = useAppSelector((state) => state.DoctorPatientsList, groupAlike);
  const EventsList = useAppSelector((state) => state.EventsList);
  const Invites = useAppSelector((state) => state.Invites);
  const delta = useAppSelector((state) => state.Time.delta);
  const today = philToday(delta).valueOf();
  // At midnight tomorrow's become today's, also offline.
  return useMemo(
    () => appointmentsMapperV2({ records, DoctorPatientsList, EventsList, Invites, delta }),
    [records, DoctorPatientsList, EventsList, Invites, delta, today],
  );
}
