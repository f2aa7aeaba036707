/*
 * Defines, for each kind of survey, what the star rating modal shows and which form follows it.
 * `Modifiers` maps a `__modifierKey` to a function that returns a settings factory. That factory
 * reads the route params and returns `defaultData` for the modal's state, and `createFormParams`,
 * which turns the finished ratings into params for `FormScreen`.
 */
import type { ReactNode } from 'react';

import { Language } from '@/texts/Language';

import { feedbackTypes, ModalKeys, medicinePartnerStrings, type RatingKey } from '../constants';
import { defaultStarRating, ratingsCreator } from './ratings';
import type { StarRatingSettingsFactory } from './types';

const title = Language.get('txt655');

const createPharmacySettings: StarRatingSettingsFactory = ({ params: { data: survey, surveyid } }) => {
  // If the lookup finds no partner, the subtitle gets an empty string and the form gets an
  // undefined `partnerType`.
  const partnerType = medicinePartnerStrings[survey?.partnercode ?? ''];
  const subtitle = Language.get('txt656', { strings: [partnerType ?? ''] });
  return {
    defaultData: { title, subtitle, ratings: defaultStarRating },
    createFormParams: (ratings) => ({ formType: 'PharmacyOrderRating', ratings, partnerType, surveyid }),
  };
};

/**
 * The first call fixes the form and subtitle, and the second takes the route params. Both lab
 * entries differ only in those two values.
 */
const createLabSettingsFactory =
  (formType: 'VaRiroRating' | 'HomeServiceRating', subtitle: ReactNode): StarRatingSettingsFactory =>
  ({ params: { surveyid } }) => ({
    defaultData: { title, subtitle, ratings: defaultStarRating },
    createFormParams: (ratings) => ({ formType, ratings, surveyid }),
  });

const createConsultationSettingsFactory =
  ({ isOnline }: { isOnline: boolean }): StarRatingSettingsFactory =>
  ({ params }) => {
    const { data: survey, doctorData, surveyid } = params;
    const doctorName = doctorData?.name ?? '';
    const onlineSubtitle = Language.get('txt686');
    const inPersonSubtitle = Language.get('txt678', { strings: [doctorName] });
    // `isOnline` selects the modal's texts and ratings, while this flag for the form comes from
    // the survey itself.
    const virtualconsult = survey?.feedbacktype === feedbackTypes.virtual_consult;
    return {
      defaultData: {
        title,
        subtitle: isOnline ? onlineSubtitle : inPersonSubtitle,
        ratings: ratingsCreator(isOnline, doctorName),
      },
      createFormParams: (ratings) => ({
        formType: 'ConsultationRating',
        ratings,
        virtualconsult,
        doctorData,
        surveyid,
      }),
    };
  };

/**
 * The `Record` type makes the compiler demand an entry for each `RatingKey`. The wrapping
 * functions delay reading the lab subtitles until an entry is used.
 */
export const Modifiers: Record<RatingKey, () => StarRatingSettingsFactory> = {
  [ModalKeys.PharmacyOrder]: () => createPharmacySettings,
  [ModalKeys.OnlineConsultation]: () => createConsultationSettingsFactory({ isOnline: true }),
  [ModalKeys.InPersonConsultation]: () => createConsultationSettingsFactory({ isOnline: false }),
  [ModalKeys.LabTesting]: () => createLabSettingsFactory('VaRiroRating', Language.get('txt673')),
  [ModalKeys.HomeServiceRating]: () => createLabSettingsFactory('HomeServiceRating', Language.get('txt897')),
};
