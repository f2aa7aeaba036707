import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'Flow__NativeBooking/DirectoryHome': () => ({ referenceIndex: 'doctor-conditions' }),
  Modal__ReferralSelectDoctor: () => ({ usertags: ['rvillare', 'cmanalo'] }),
};
