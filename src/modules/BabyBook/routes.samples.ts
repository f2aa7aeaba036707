import type { ResilienceCase, ResilienceCases } from '@test/resilience/ResilienceCase';

import { store } from '@/core/store/store';
import { getBabies } from '@/modules/healthRecords/babies/babies';
import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBookService } from '@/modules/healthRecords/service';

import { ScreenNames } from './routeNames';

/** Selects the first sample baby. `createParams` returns the route params for that baby. */
const createBabyCase = (createParams: (baby: { token: string }) => object = () => ({})): ResilienceCase => ({
  account: { babies: true },
  async params({ records }) {
    await BabyBookService.getWhitelistedTokens();
    const { DoctorPatientsList, BabyBook } = store.getState();
    const babies = getBabies(DoctorPatientsList.patients, BabyBook.whitelistedTokens);
    const sampleToken = records.babies[0]?.token;
    const sampleBaby = babies.find(({ token }) => token === sampleToken);
    if (!sampleBaby) throw new Error('The sample babies did not arrive.');
    selectBaby(sampleBaby.id);
    return createParams(sampleBaby);
  },
});

/** Matches the time of a past consultation and the details of a vaccine, which the back end may leave out. */
const optionalTexts = /h:mm|^(Dose #|Expiry: |Lot No: )/;

const consultationCase: ResilienceCase = {
  ...createBabyCase(({ token }) => ({ token, pqeid: `visit-${token}-24` })),
  optionalTexts,
};

export const resilienceCases: ResilienceCases = {
  [ScreenNames.profileDashboard]: { ...createBabyCase(), freshOnlyTexts: /^(Normal|Most Recent Visit)$/ },
  [ScreenNames.profileGrowthCharts]: { ...createBabyCase(), freshOnlyTexts: /within expected range/ },
  [ScreenNames.profileGrowthHistory]: createBabyCase(),
  [ScreenNames.profileGrowthDataInput]: createBabyCase(),
  // The abbreviations of the vaccines are optional. Without them, the screen shows the full names.
  [ScreenNames.profileVaccineSchedule]: { ...createBabyCase(), optionalTexts: /^\w{2,4}$/ },
  [ScreenNames.profileFeedbackForm]: createBabyCase(),
  [ScreenNames.profileGrowthMilestones]: createBabyCase(({ token }) => ({ profileID: token })),
  [ScreenNames.profileConsultationHistory]: { ...createBabyCase(({ token }) => ({ token })), optionalTexts },
  [ScreenNames.profileTabbedConsultationFiles]: {
    ...createBabyCase(({ token }) => ({ token, currentState: 'ALLFILES' })),
    optionalTexts,
  },
  [ScreenNames.profileLastConsultationSummary]: consultationCase,
  [ScreenNames.profileLastConsultationFiles]: consultationCase,
  [ScreenNames.profileImmunizationRecords]: consultationCase,
};
