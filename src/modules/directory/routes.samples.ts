import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

export const samples: RouteSamples = {
  'Flow__NativeBooking/DirectoryHome': () => ({ referenceIndex: 'doctor-conditions' }),
  Modal__ReferralSelectDoctor: () => ({ usertags: ['rvillare', 'cmanalo'] }),
};

export const resilienceCases: ResilienceCases = {
  'Flow__NativeBooking/FindADoctor': { whyLoading: 'Rows below the visible part of the list show a spinner.' },
};
