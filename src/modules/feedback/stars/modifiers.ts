import type { ReactNode } from 'react';

import { Language } from '@/texts/Language';

import { feedbackTypes, ModalKeys, medicinePartnerStrings, type RatingKey } from '../constants';
import { defaultStarRating, ratingsCreator } from './ratings';
import type { StarModifier } from './types';

const title = Language.get('txt655');

const PharmacyOrderRating: StarModifier = ({ params: { data, surveyid } }) => {
  const partnerType = medicinePartnerStrings[data?.partnercode ?? ''];
  const subtitle = Language.get('txt656', { strings: [partnerType ?? ''] });
  return {
    defaultData: { title, subtitle, ratings: defaultStarRating },
    formFor: (ratings) => ({ formType: 'PharmacyOrderRating', ratings, partnerType, surveyid }),
  };
};

const labRating =
  (formType: 'VaRiroRating' | 'HomeServiceRating', subtitle: ReactNode): StarModifier =>
  ({ params: { surveyid } }) => ({
    defaultData: { title, subtitle, ratings: defaultStarRating },
    formFor: (ratings) => ({ formType, ratings, surveyid }),
  });

const consultationRating =
  (isOnline: boolean): StarModifier =>
  ({ params }) => {
    const { data, doctorData, surveyid } = params;
    const name = doctorData?.name ?? '';
    const subtitle = isOnline ? Language.get('txt686') : Language.get('txt678', { strings: [name] });
    const virtualconsult = data?.feedbacktype === feedbackTypes.virtual_consult;
    return {
      defaultData: { title, subtitle, ratings: ratingsCreator(isOnline, name) },
      formFor: (ratings) => ({ formType: 'ConsultationRating', ratings, virtualconsult, doctorData, surveyid }),
    };
  };

export const Modifiers: Record<RatingKey, () => StarModifier> = {
  [ModalKeys.PharmacyOrder]: () => PharmacyOrderRating,
  [ModalKeys.OnlineConsultation]: () => consultationRating(true),
  [ModalKeys.InPersonConsultation]: () => consultationRating(false),
  [ModalKeys.LabTesting]: () => labRating('VaRiroRating', Language.get('txt673')),
  [ModalKeys.HomeServiceRating]: () => labRating('HomeServiceRating', Language.get('txt897')),
};
