import type { ResilienceCase, ResilienceCases } from '@test/resilience/ResilienceCase';

import { store } from '@/core/store/store';
import { getBabies } from '@/modules/healthRecords/babies/babies';
import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBookService } from '@/modules/healthRecords/service';

import { ScreenNames } from './routeNames';

const ofBaby = (paramsOf: (baby: { token: string }) => object = () => ({})): ResilienceCase => ({
  account: { babies: true },
  async params({ records }) {
    await BabyBookService.getWhitelistedTokens();
    const { DoctorPatientsList, BabyBook } = store.getState();
    const babies = getBabies(DoctorPatientsList.patients, BabyBook.whitelistedTokens);
    const baby = babies.find(({ token }) => token === records.babies[0]?.token);
    if (!baby) throw new Error('The sample babies did not arrive.');
    selectBaby(baby.id);
    return paramsOf(baby);
  },
});

/** The hour of a past visit, and what stands on a vaccine's label. */
const optionalTexts = /h:mm|^(Dose #|Expiry: |Lot No: )/;

const ofVisit: ResilienceCase = { ...ofBaby(({ token }) => ({ token, pqeid: `visit-${token}-24` })), optionalTexts };

export const resilienceCases: ResilienceCases = {
  [ScreenNames.profileDashboard]: { ...ofBaby(), freshOnlyTexts: /^(Normal|Most Recent Visit)$/ },
  [ScreenNames.profileGrowthCharts]: { ...ofBaby(), freshOnlyTexts: /within expected range/ },
  [ScreenNames.profileGrowthHistory]: ofBaby(),
  [ScreenNames.profileGrowthDataInput]: ofBaby(),
  // The vaccines then have their long names.
  [ScreenNames.profileVaccineSchedule]: { ...ofBaby(), optionalTexts: /^\w{2,4}$/ },
  [ScreenNames.profileFeedbackForm]: ofBaby(),
  [ScreenNames.profileGrowthMilestones]: ofBaby(({ token }) => ({ profileID: token })),
  [ScreenNames.profileConsultationHistory]: { ...ofBaby(({ token }) => ({ token })), optionalTexts },
  [ScreenNames.profileTabbedConsultationFiles]: {
    ...ofBaby(({ token }) => ({ token, currentState: 'ALLFILES' })),
    optionalTexts,
  },
  [ScreenNames.profileLastConsultationSummary]: ofVisit,
  [ScreenNames.profileLastConsultationFiles]: ofVisit,
  [ScreenNames.profileImmunizationRecords]: ofVisit,
};
