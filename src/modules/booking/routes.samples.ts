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
  BookingAppointment: { spareMayLack: /^Internal Medicine$/ },
  Modal__LOAResponseModal: {
    alsoSays: /call the Health Card hotline/,
    staysSilent: 'It does without the insurer’s name.',
  },
};
