import { useEffect, useEffectEvent } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findCurrentAppointment } from '@/modules/appointments/groups/upcomingAppointments';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { healthUpdateFormEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { getAgeInMonths } from '@/modules/healthRecords/babies/age';

import { useHealthFormPatient, useQuestionnaire } from '../answers/useHealthForm';

/** For analytics events. Returns the date of the appointment and the days until then, such as "apptD:…;appt:2d". */
export function describeAppointment(appointment?: Pick<AppointmentRecord, 'appointmentdate' | 'date' | 'invitetoken'>) {
  if (!appointment) return 'appt:none';
  const date = appointment.appointmentdate || appointment.date || '';
  const daysUntilAppointment = toInstant(date).diff(getCurrentTime(), 'day');
  const prefix = appointment.invitetoken ? 'appt:invite' : 'appt:';
  return `apptD:${date};${prefix}${daysUntilAppointment}d`;
}

type Options = {
  /** What opened the questionnaire, such as "appt". A link has no `source`. */
  source?: string;
  reasonID?: string | null;
  currentStep: number;
};

/** Logs analytics events when the questionnaire opens, and for each step. */
export function useFormEvents({ source, reasonID, currentStep }: Options) {
  const { responseID, appointment, answerIDs } = useQuestionnaire();
  const { patientBirthdate, usertag: doctorTag } = useHealthFormPatient();
  const currentAppointment = useAppSelector(({ EventsList }) =>
    findCurrentAppointment(EventsList, appointment.token, appointment),
  );

  const age = `bb:${getAgeInMonths(patientBirthdate)}m`;
  const commonParams = {
    source,
    age,
    date: describeAppointment(currentAppointment),
    selectedDoctor: doctorTag,
    id: responseID,
  };
  const getReasonParam = () => {
    if (reasonID === answerIDs.regularCheckup) return 'well';
    return reasonID === answerIDs.unwell ? 'sick' : null;
  };
  const reasonParam = getReasonParam();
  const logFormEvent = (eventName: string, params?: object) => {
    if (source && doctorTag) healthUpdateFormEventLogger(eventName, { ...commonParams, ...params });
  };

  const logOpen = useEffectEvent(() => logFormEvent('health_form_enter'));
  // Logs the event again if its parameters change, for example when the appointment has loaded.
  useEffect(
    () => logOpen(),
    [source, age, doctorTag, currentAppointment?.pqeid, currentAppointment?.appointmentdate, currentAppointment?.date],
  );
  const logStep = useEffectEvent((step: number) => logFormEvent('health_form', { reason: reasonParam, origin: step }));
  useEffect(() => logStep(currentStep), [currentStep]);

  return {
    logSubmit: () => logFormEvent('health_form_submit'),
    logExit: () => logFormEvent('health_form_exit', { reason: reasonParam, origin: currentStep }),
  };
}
