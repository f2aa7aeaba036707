/** How a clinic takes its patients. */
export const ScheduleType = {
  appointment: 'By Appointment',
  walkIn: 'Walk-In',
  both: 'Walk-In and Appointment',
} as const;

export const ScheduleTypesList = [ScheduleType.appointment, ScheduleType.walkIn, ScheduleType.both];
