import type { RouteSamples } from '@test/phone/RouteSamples';

import { store } from '@/core/store/store';
import { findDoctor } from '@/modules/directory/service';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

export const samples: RouteSamples = {
  'Flow__NativeBooking/DoctorProfile': async () => ({ data: (await findDoctor('rvillare')) ?? {} }),
  'Flow__NativeBooking/FAQItems': () => ({ usertag: 'rvillare' }),
  'Flow__Linking/LinkingDoctorSearch': () => ({ filterKey: 'city', filterValue: 'nowhere' }),
  DoctorProfile: async ({ records: { own } }) => {
    await verifyAndGetTokenDetailsBatched([{ ...own, verified: true }]);
    return { doctorID: store.getState().DoctorPatientsList.data[own.token]?.doctor };
  },
};
