import { Language } from '@/texts/Language';

import { navigateToAppointments } from '../../leaveFeedback';
import { isFieldFiveStars, RatingIDs, ratingsCreator } from '../../stars/ratings';
import type { ConsultationAnswers } from '../../types';
import {
  createCheckboxes,
  createHeading,
  createOtherField,
  getText,
  getTickedNumbers,
  improvementPlaceholder,
} from '../items';
import { findCompliment } from './compliments';
import { createPraiseQuestion, RatingForm, type RatingPage } from './RatingForm';
import { RenderItem__DoctorCompliment } from './RenderItem__DoctorCompliment';

const improvementLabels = {
  show_concern: Language.get('txt679'),
  simple_explanations: Language.get('txt680'),
  unprofessional_attitude: Language.get('txt681'),
  wait_time: Language.get('txt682'),
  patient_safety: Language.get('txt683'),
  last_minute_cancel: Language.get('txt684'),
};

export class ConsultationRating extends RatingForm {
  protected draftKeyPrefix = 'rate__booking__';
  protected otherOption = { choiceFieldId: 'feedbackOptions', textFieldId: 'feedbackOther' };
  protected page: RatingPage = {
    name: 'ConsultOrder',
    question: Language.get('txt678', { strings: [this.params.doctorData?.name ?? ''] }),
    ratings: ratingsCreator(this.params.virtualconsult, this.params.doctorData?.name),
    praiseItems: [
      createHeading('heading__compliment', Language.get('txt685')),
      { id: 'doctorCompliment', type: 'custom', component: RenderItem__DoctorCompliment, validatorMessageOnly: true },
      ...createPraiseQuestion(),
    ],
    improvementItems: [
      createHeading('heading__options', Language.get('txt658')),
      createCheckboxes({ id: 'feedbackOptions', labels: improvementLabels, optional: true }),
      createOtherField('feedbackOther', improvementPlaceholder),
    ],
  };

  /** Only checks the stars for the consultation. A low rating for the quality of the call isn't the doctor's fault. */
  protected get isBestRating() {
    return isFieldFiveStars(this.ratings, RatingIDs.consultexperience);
  }

  protected getAnswers(): ConsultationAnswers {
    const { currentItems, isBestRating } = this;
    const [consultationRating, callRating] = this.ratings;
    const ratingAnswers = {
      consultexperience: consultationRating?.starRating ?? 0,
      ...(callRating && { callquality: callRating.starRating ?? 0 }),
    };
    if (isBestRating) {
      const compliment = findCompliment(currentItems.doctorCompliment?.value);
      return {
        ...ratingAnswers,
        describedoctor: compliment ? [compliment.value] : [],
        consultopenfeedback: getText(currentItems.fiveStarTextFeedback),
        consultimprove: [],
        consultimproveothers: '',
      };
    }
    return {
      ...ratingAnswers,
      describedoctor: [],
      consultopenfeedback: '',
      consultimprove: getTickedNumbers(currentItems.feedbackOptions),
      consultimproveothers: getText(currentItems.feedbackOther),
    };
  }

  protected leaveForm = navigateToAppointments;

  protected getRecommendationParams(surveyid?: string) {
    return { __modifierKey: 'Doctor/Recommendation', surveyid, doctorData: this.params.doctorData } as const;
  }
}
