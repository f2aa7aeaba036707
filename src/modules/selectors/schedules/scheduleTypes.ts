/** Whether the patients of a clinic need an appointment. The back end sends these texts as `scheduletype`. */
export const ScheduleType = {
  appointment: 'By Appointment',
  walkIn: 'Walk-In',
  both: 'Walk-In and Appointment',
} as const;

export const ScheduleTypesList = [ScheduleType.appointment, ScheduleType.walkIn, ScheduleType.both];
