import { useEffect, useEffectEvent } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findCurrentAppointment } from '@/modules/appointments/groups/upcomingAppointments';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { healthUpdateFormEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { getAgeInMonths } from '@/modules/healthRecords/babies/age';

import { useHealthFormPatient, useQuestionnaire } from '../answers/useHealthForm';

export function describeAppointment(appointment?: Pick<AppointmentRecord, 'appointmentdate' | 'date' | 'invitetoken'>) {
  if (!appointment) return 'appt:none';
  const date = appointment.appointmentdate || appointment.date || '';
  const days = toInstant(date).diff(getCurrentTime(), 'day');
  return `apptD:${date};appt:${appointment.invitetoken ? 'invite' : ''}${days}d`;
}

/** Logs the entering and each step. Nothing is logged of a questionnaire that a link opened: it has no source. */
export function useFormEvents(source: string | undefined, reasonID: string | null | undefined, origin: number) {
  const { responseID, appointment, answerIDs } = useQuestionnaire();
  const { patientBirthdate, usertag } = useHealthFormPatient();
  const found = useAppSelector(({ EventsList }) => findCurrentAppointment(EventsList, appointment.token, appointment));

  const age = `bb:${getAgeInMonths(patientBirthdate)}m`;
  const entry = { source, age, date: describeAppointment(found), selectedDoctor: usertag, id: responseID };
  const reason = reasonID === answerIDs.regularCheckup ? 'well' : reasonID === answerIDs.unwell ? 'sick' : null;
  const log = (name: string, more?: object) => {
    if (source && usertag) healthUpdateFormEventLogger(name, { ...entry, ...more });
  };

  const logEnter = useEffectEvent(() => log('health_form_enter'));
  // Logged anew when what it tells has changed.
  useEffect(() => logEnter(), [source, age, usertag, found?.pqeid, found?.appointmentdate, found?.date]);
  const logStep = useEffectEvent((step: number) => log('health_form', { reason, origin: step }));
  useEffect(() => logStep(origin), [origin]);

  return { logSubmit: () => log('health_form_submit'), logExit: () => log('health_form_exit', { reason, origin }) };
}
