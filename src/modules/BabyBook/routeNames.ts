import type { MyFilesParams } from '@/modules/files/myFiles/views';
import type { ChartType, GrowthPoint, LatestVitals } from '@/modules/healthRecords/growth/types';

export const ScreenNames = {
  profileGrowthMilestones: 'profile/growthmilestones',
  profileDashboard: 'profile/dashboard',
  profileLastConsultationSummary: 'profile/lastconsultation/summary',
  profileGrowthCharts: 'profile/growthcharts',
  profileImmunizationRecords: 'profile/immunizationrecords',
  profileChildhoodImmunizationCalendar: 'profile/vaccineschedule/calendar',
  profileConsultationHistory: 'profile/consultation/history',
  profileGrowthHistory: 'profile/growthhistory',
  profileLastConsultationFiles: 'profile/lastconsultation/files',
  profileVaccineSchedule: 'profile/vaccineschedule',
  profileHealthUpdate: 'profile/healthUpdate',
  profileFeedbackForm: 'profile/feedbackForm',
  profileTabbedConsultationFiles: 'profile/TabbedConsultationFiles',
  profileGrowthDataInput: 'profile/growthdatainput',
} as const;

/** The screen or card that opened this screen, for analytics events. */
type SourceParam = { source?: string };

/** The token of the baby's patient record. If given, that baby is selected before the screen opens. */
export type BabyParam = { babyToken?: string };

/** `pqeid` is the id of a consultation. `token` is the id of the baby's patient record at one doctor. */
export type ConsultationParams = { token: string; pqeid: string };

export type DashboardParams = SourceParam &
  BabyParam & {
    /** Whether to start the tour of the baby book. */
    onboarding?: boolean;
    /** The score that the user has selected in the feedback prompt. The dashboard passes it to the feedback form. */
    feedbackValue?: number;
    /** The screen that showed the feedback prompt. */
    feedbackSource?: string;
  };

/**
 * The chart to show. The chart screen reads `type`, and the history screen reads `chartType`. The measurement form sets
 * both params, because it can return to either screen.
 */
type ChartTypeParams = { type?: ChartType; chartType?: ChartType };

declare global {
  interface RouteParams {
    [ScreenNames.profileDashboard]: DashboardParams | undefined;
    [ScreenNames.profileLastConsultationSummary]: ConsultationParams & SourceParam;
    [ScreenNames.profileGrowthCharts]: (ChartTypeParams & SourceParam & BabyParam) | undefined;
    [ScreenNames.profileGrowthHistory]:
      | (ChartTypeParams & SourceParam & BabyParam & { latestVitals?: LatestVitals })
      | undefined;
    [ScreenNames.profileGrowthDataInput]:
      | (BabyParam & { chartType?: ChartType; item?: Pick<GrowthPoint, 'date' | 'dateISO' | 'value' | 'otherValue'> })
      | undefined;
    [ScreenNames.profileGrowthMilestones]: SourceParam & { profileID: string };
    [ScreenNames.profileImmunizationRecords]: ConsultationParams;
    [ScreenNames.profileVaccineSchedule]: (SourceParam & BabyParam) | undefined;
    [ScreenNames.profileChildhoodImmunizationCalendar]: undefined;
    [ScreenNames.profileConsultationHistory]: SourceParam & { token: string };
    [ScreenNames.profileLastConsultationFiles]: ConsultationParams;
    [ScreenNames.profileTabbedConsultationFiles]: MyFilesParams & { token: string };
    [ScreenNames.profileFeedbackForm]: (SourceParam & BabyParam & { feedbackValue?: number }) | undefined;
    [ScreenNames.profileHealthUpdate]: SourceParam & { responseid?: string; token?: string };
  }
}
