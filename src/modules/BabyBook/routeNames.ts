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

/** Where a screen was opened from; only its analytics event reads this. */
type Source = { source?: string };

/** The baby to select, for a screen that shows the selected one. */
export type NamesBaby = { babyToken?: string };

export type VisitParams = { token: string; pqeid: string };

export type DashboardParams = Source &
  NamesBaby & {
    onboarding?: boolean;
    /** A score to hand on to the feedback form, and where it was given. */
    feedbackValue?: number;
    feedbackSource?: string;
  };

/** The entry screen answers with the kind just saved, under both names. */
type ChartChoice = { type?: ChartType; chartType?: ChartType };

declare global {
  interface RouteParams {
    [ScreenNames.profileDashboard]: DashboardParams | undefined;
    [ScreenNames.profileLastConsultationSummary]: VisitParams & Source;
    [ScreenNames.profileGrowthCharts]: (ChartChoice & Source & NamesBaby) | undefined;
    [ScreenNames.profileGrowthHistory]:
      | (ChartChoice & Source & NamesBaby & { latestVitals?: LatestVitals })
      | undefined;
    [ScreenNames.profileGrowthDataInput]:
      | (NamesBaby & { chartType?: ChartType; item?: Pick<GrowthPoint, 'date' | 'dateISO' | 'value' | 'otherValue'> })
      | undefined;
    [ScreenNames.profileGrowthMilestones]: Source & { profileID: string };
    [ScreenNames.profileImmunizationRecords]: VisitParams;
    [ScreenNames.profileVaccineSchedule]: (Source & NamesBaby) | undefined;
    [ScreenNames.profileChildhoodImmunizationCalendar]: undefined;
    [ScreenNames.profileConsultationHistory]: Source & { token: string };
    [ScreenNames.profileLastConsultationFiles]: VisitParams;
    [ScreenNames.profileTabbedConsultationFiles]: MyFilesParams & { token: string };
    [ScreenNames.profileFeedbackForm]: (Source & NamesBaby & { feedbackValue?: number }) | undefined;
    [ScreenNames.profileHealthUpdate]: Source & { responseid?: string; token?: string };
  }
}
