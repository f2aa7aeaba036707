import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

export const samples: RouteSamples = {
  BookingAppointment: () => ({ usertag: 'rvillare' }),
  Modal__HMOPartnersList: () => ({
    data: [{ partnercode: 'MAAGAP', name: 'Maagap Health' }],
    __sourceRequest: 'card',
    extraScreenParams: { _key: 'card' },
  }),
  Modal__LOAResponseModal: () => ({
    type: 'loarequest',
    response: -4,
    data: { selectedConsultationType: 'clinicvisit', selectedHMO: { partnercode: 'MAAGAP' } },
  }),
};

export const resilienceCases: ResilienceCases = {
  BookingAppointment: { optionalTexts: /^Internal Medicine$/ },
  Modal__LOAResponseModal: {
    allowedTexts: /call the Health Card hotline/,
    whyNoError: 'It does without the insurer’s name.',
  },
};
