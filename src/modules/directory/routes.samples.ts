import type { BadDays } from '@test/badDay/BadDay';
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'Flow__NativeBooking/DirectoryHome': () => ({ referenceIndex: 'doctor-conditions' }),
  Modal__ReferralSelectDoctor: () => ({ usertags: ['rvillare', 'cmanalo'] }),
};

export const badDays: BadDays = {
  'Flow__NativeBooking/FindADoctor': { waits: 'Rows beyond the screen’s edge turn until they are scrolled to.' },
};
