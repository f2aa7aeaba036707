import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';

/** The data that the cards of the baby book show. */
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

export const formatAgeParameter = (ageInMonths: number | string = -1) => `bb:${ageInMonths}m`;

/** Returns the number of days from now, such as "2d" or "-3d". */
const formatDaysFromNow = (date = '') => `${toInstant(date).diff(getCurrentTime(), 'day')}d`;

/** Creates the parameters of analytics events from the data that the baby book's cards have stored. */
export function createBabyBookAnalytics() {
  let widgets: Partial<WidgetData> = {};

  function generateAnalyticsBabyParams() {
    const { token, gender, ageStringInMonths, usertag } = widgets.Baby ?? {};
    return { token, gender, age: formatAgeParameter(ageStringInMonths), selectedDoctor: usertag };
  }

  function generateAnalyticsApptsParams(statusParts: string[] = [], dateParts: string[] = []) {
    const appointment = widgets.ProfileConsultationCard?.appointment;
    if (appointment) {
      const { invitetoken, status, confirmationstatus, appointmentdate, date } = appointment;
      const prefix = invitetoken ? 'appt:invite' : 'appt:';
      const statuses = invitetoken ? [status] : [status, confirmationstatus];
      const knownStatuses = statuses.filter((value) => value != null);
      statusParts.push(`${prefix}${knownStatuses.join('__')}`);
      dateParts.push(`${prefix}${formatDaysFromNow(appointmentdate || date)}`);
    } else {
      statusParts.push('appt:none');
      dateParts.push('appt:none');
    }
    return { ...generateAnalyticsBabyParams(), date: dateParts.join(';'), status: statusParts.join(';') };
  }

  function generateAnalyticsGrowthParams(statusParts: string[] = []) {
    statusParts.push(`growth:${widgets.VitalsPanel?.vitalState ?? 'Empty'}`);
    return { status: statusParts.join(';') };
  }

  function generateAnalyticsVaccineParams(statusParts: string[] = []) {
    const summary = widgets.Vaccines?.immunizationDueStrings;
    if (summary?.labelString) statusParts.push(`vax:${summary.labelString}__${summary.statusString}`);
    return { status: statusParts.join(';') };
  }

  function generateAnalyticsFilesParams(statusParts: string[] = [], dateParts: string[] = []) {
    const latestFile = widgets.Prescriptions?.latestFile;
    statusParts.push(`files:${latestFile ? latestFile.pagetype : 'empty'}`);
    if (latestFile?.received) dateParts.push(`files:${formatDaysFromNow(latestFile.received)}`);
    return { status: statusParts.join(';'), date: dateParts.join(';') };
  }

  function generateAnalyticsParams() {
    const statusParts: string[] = [];
    const dateParts: string[] = [];
    generateAnalyticsVaccineParams(statusParts);
    generateAnalyticsFilesParams(statusParts, dateParts);
    generateAnalyticsGrowthParams(statusParts);
    return generateAnalyticsApptsParams(statusParts, dateParts);
  }

  return {
    storeWidgetData<Key extends keyof WidgetData>(key: Key, data: WidgetData[Key]) {
      widgets[key] = data;
    },
    clearStoredData() {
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
