import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';

/** What each widget of the baby book reports of itself. */
export type WidgetData = {
  Baby: { token: string; gender?: string; ageStringInMonths?: number | string; usertag?: string };
  ProfileConsultationCard: {
    appointment?: {
      appointmentdate?: string;
      date?: string;
      invitetoken?: string;
      status?: string | number;
      confirmationstatus?: number;
    } | null;
  };
  VitalsPanel: { vitalState?: string };
  Vaccines: { immunizationDueStrings?: { labelString: string; statusString: string } };
  Prescriptions: { latestFile?: { pagetype?: string; received?: string } };
  ContactDoctor: { unreadMessagesCount?: number };
  MilestoneProgressSummary: { summaryValues?: unknown };
};

export const formatAgeParameter = (months: number | string = -1) => `bb:${months}m`;

const daysTo = (time = '') => `${toInstant(time).diff(getCurrentTime(), 'day')}d`;

/** Turns the widgets' last reports into the parameters of events. A list that is handed in grows by its items. */
export function createWidgetParameters() {
  let widgets: Partial<WidgetData> = {};

  function generateAnalyticsBabyParams() {
    const { token, gender, ageStringInMonths, usertag } = widgets.Baby ?? {};
    return { token, gender, age: formatAgeParameter(ageStringInMonths), selectedDoctor: usertag };
  }

  function generateAnalyticsApptsParams(status: string[] = [], date: string[] = []) {
    const appointment = widgets.ProfileConsultationCard?.appointment;
    if (appointment) {
      const kind = appointment.invitetoken ? 'invite' : '';
      const states = kind ? [appointment.status] : [appointment.status, appointment.confirmationstatus];
      status.push(`appt:${kind}${states.filter((state) => state != null).join('__')}`);
      date.push(`appt:${kind}${daysTo(appointment.appointmentdate || appointment.date)}`);
    } else {
      status.push('appt:none');
      date.push('appt:none');
    }
    return { ...generateAnalyticsBabyParams(), date: date.join(';'), status: status.join(';') };
  }

  function generateAnalyticsGrowthParams(status: string[] = []) {
    status.push(`growth:${widgets.VitalsPanel?.vitalState ?? 'Empty'}`);
    return { status: status.join(';') };
  }

  function generateAnalyticsVaccineParams(status: string[] = []) {
    const summary = widgets.Vaccines?.immunizationDueStrings;
    if (summary?.labelString) status.push(`vax:${summary.labelString}__${summary.statusString}`);
    return { status: status.join(';') };
  }

  function generateAnalyticsFilesParams(status: string[] = [], date: string[] = []) {
    const file = widgets.Prescriptions?.latestFile;
    status.push(`files:${file ? file.pagetype : 'empty'}`);
    if (file?.received) date.push(`files:${daysTo(file.received)}`);
    return { status: status.join(';'), date: date.join(';') };
  }

  function generateAnalyticsParams() {
    const status: string[] = [];
    const date: string[] = [];
    generateAnalyticsVaccineParams(status);
    generateAnalyticsFilesParams(status, date);
    generateAnalyticsGrowthParams(status);
    return generateAnalyticsApptsParams(status, date);
  }

  return {
    storeWidgetData<Key extends keyof WidgetData>(key: Key, data: WidgetData[Key]) {
      widgets[key] = data;
    },
    forgetWidgetData() {
      widgets = {};
    },
    generateAnalyticsBabyParams,
    generateAnalyticsApptsParams,
    generateAnalyticsGrowthParams,
    generateAnalyticsVaccineParams,
    generateAnalyticsFilesParams,
    generateAnalyticsParams,
  };
}
