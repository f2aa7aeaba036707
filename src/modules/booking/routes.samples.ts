import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  BookingAppointment: () => ({ usertag: 'rvillare' }),
  Modal__HMOPartnersList: () => ({
    data: [{ partnercode: 'maagap', name: 'Maagap Health' }],
    __sourceRequest: 'card',
    extraScreenParams: { _key: 'card' },
  }),
  Modal__LOAResponseModal: () => ({
    type: 'loarequest',
    response: -4,
    data: { selectedConsultationType: 'clinicvisit', selectedHMO: { partnercode: 'maagap' } },
  }),
};
