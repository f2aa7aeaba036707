/*
 * Supplies sample route params, keyed by route name. Entries are functions, so each call builds a
 * new object, and one entry takes its token from the given records.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

const createOrderParams = () => ({ orderData: { orderid: '1' } });

export const samples: RouteSamples = {
  Modal__StarRating: () => ({
    __modifierKey: 'OnlineConsultationRating',
    surveyid: '1',
    doctorData: { name: 'Reyes' },
  }),
  Modal__ConfirmConsultDone: ({ records }) => ({ surveyid: '1', data: { token: records.own.token } }),
  Modal__IncompleteConsultModal: () => ({ surveyid: '1' }),
  PharmacyCancellation: createOrderParams,
  LabCancellation: createOrderParams,
};
