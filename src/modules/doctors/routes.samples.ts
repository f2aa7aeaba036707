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
  DoctorProfile: async ({ records: { own } }) => {
    await verifyAndGetTokenDetailsBatched([{ ...own, verified: true }]);
    return { doctorID: store.getState().DoctorPatientsList.data[own.token]?.doctor };
  },
};

/** Their strip shows one after the other. */
const anyBadge = new RegExp(badges.map(({ badgename }) => badgename).join('|'));

export const resilienceCases: ResilienceCases = {
  // Suggestions are only a help: what is typed can be searched for without them.
  'Flow__NativeBooking/DoctorSearch': { allowedTexts: /^Doctors named:$/, temporaryTexts: /./ },
  'Flow__NativeBooking/DoctorProfile': { allowedTexts: anyBadge, temporaryTexts: anyBadge },
  DoctorProfile: { whyNoError: 'Only the health cards are missing, until the partners have come.' },
};
