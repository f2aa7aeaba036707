/*
 * Lists routes as pairs of a screen name and a function that loads the component. Each `require`
 * runs when `getComponent` is called, not when this list is imported, so a screen's module costs
 * nothing until it is needed. Later calls get the same module from the cache.
 */
import type { Route } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

/** The screens for vaccines, milestones, past consultations and feedback. */
export const careRoutes: Route<keyof RouteParams>[] = [
  {
    name: ScreenNames.profileVaccineSchedule,
    // Keep the path a literal string, because the bundler resolves it at build time. The property
    // after it has to equal the export's name: `require` is untyped here, so a mismatch gives
    // `undefined` without a type error.
    getComponent: () => require('./vaccines/Screen__VaccineSchedule').Screen__VaccineSchedule,
  },
  {
    name: ScreenNames.profileChildhoodImmunizationCalendar,
    getComponent: () => require('./vaccines/ChildhoodImmunizationCalendar').ChildhoodImmunizationCalendar,
  },
  {
    name: ScreenNames.profileGrowthMilestones,
    getComponent: () => require('./milestones/checklist/GrowthMilestones').GrowthMilestones,
  },
  {
    name: ScreenNames.profileLastConsultationSummary,
    getComponent: () => require('./consultations/summary/LastConsultationSummary').LastConsultationSummary,
  },
  {
    name: ScreenNames.profileImmunizationRecords,
    getComponent: () => require('./consultations/ImmunizationRecords').ImmunizationRecords,
  },
  {
    name: ScreenNames.profileConsultationHistory,
    getComponent: () => require('./consultations/history/ConsultationHistory').ConsultationHistory,
  },
  {
    name: ScreenNames.profileLastConsultationFiles,
    getComponent: () => require('./consultations/files/LastConsultationFiles').LastConsultationFiles,
  },
  {
    name: ScreenNames.profileTabbedConsultationFiles,
    getComponent: () => require('./consultations/files/TabbedConsultationFiles').TabbedConsultationFiles,
  },
  {
    name: ScreenNames.profileFeedbackForm,
    getComponent: () => require('./feedback/Screen__FeedbackForm').Screen__FeedbackForm,
  },
];
