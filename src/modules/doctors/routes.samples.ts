/*
 * Supplies the route params with which tests open the screens of this module, and describes how
 * those screens may behave when requests fail. Some samples are functions that load real records
 * from the sandbox first.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { store } from '@/core/store/store';
import { findDoctor } from '@/modules/directory/service';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { badges } from '../../../sandbox/samples/directory/words';

export const samples: RouteSamples = {
  'Flow__NativeBooking/DoctorProfile': async () => ({ data: (await findDoctor('rvillare')) ?? {} }),
  'Flow__NativeBooking/FAQItems': () => ({ usertag: 'rvillare' }),
  'Flow__Linking/LinkingDoctorSearch': () => ({ filterKey: 'city', filterValue: 'nowhere' }),
  DoctorProfile: async ({ records: { own: patientRecord } }) => {
    // The screen's doctor is looked up by the patient's token, so the record has to be fetched
    // before the store is read in the next line. If the store has no entry for the token,
    // `doctorID` is undefined.
    await verifyAndGetTokenDetailsBatched([{ ...patientRecord, verified: true }]);
    return { doctorID: store.getState().DoctorPatientsList.data[patientRecord.token]?.doctor };
  },
};

/** The profile shows the names of the badges one after another. */
const anyBadgeName = new RegExp(badges.map(({ badgename }) => badgename).join('|'));

/**
 * The pattern `/./` matches any text that isn't empty, while `^` and `$` restrict a pattern to one
 * exact text.
 */
export const resilienceCases: ResilienceCases = {
  // Missing suggestions need no error, because the patient can still search for the typed text.
  'Flow__NativeBooking/DoctorSearch': { allowedTexts: /^Doctors named:$/, temporaryTexts: /./ },
  'Flow__NativeBooking/DoctorProfile': { allowedTexts: anyBadgeName, temporaryTexts: anyBadgeName },
  DoctorProfile: { whyNoError: 'Only the health cards are missing until the partners have been fetched.' },
};
