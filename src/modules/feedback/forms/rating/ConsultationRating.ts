import { Language } from '@/texts/Language';

import { navigateToAppointments } from '../../outcomes';
import { isFieldFiveStars, RatingIDs, ratingsCreator } from '../../stars/ratings';
import type { ConsultationAnswer } from '../../types';
import { askForBetter, heading, otherBox, textIn, tickList, ticksIn } from '../items';
import { complimentOf } from './compliments';
import { praiseItems, RatingForm, type RatingPage } from './RatingForm';
import { RenderItem__DoctorCompliment } from './RenderItem__DoctorCompliment';

const feedbackOptions = {
  show_concern: Language.get('txt679'),
  simple_explanations: Language.get('txt680'),
  unprofessional_attitude: Language.get('txt681'),
  wait_time: Language.get('txt682'),
  patient_safety: Language.get('txt683'),
  last_minute_cancel: Language.get('txt684'),
};

export class ConsultationRating extends RatingForm {
  protected scopePrefix = 'rate__booking__';
  protected other = ['feedbackOptions', 'feedbackOther'] as const;
  protected page: RatingPage = {
    name: 'ConsultOrder',
    question: Language.get('txt678', { strings: [this.params.doctorData?.name ?? ''] }),
    rows: ratingsCreator(this.params.virtualconsult, this.params.doctorData?.name),
    praise: [
      heading('heading__compliment', Language.get('txt685')),
      { id: 'doctorCompliment', type: 'custom', component: RenderItem__DoctorCompliment, validatorMessageOnly: true },
      ...praiseItems(),
    ],
    improvement: [
      heading('heading__options', Language.get('txt658')),
      tickList('feedbackOptions', feedbackOptions, true),
      otherBox('feedbackOther', askForBetter),
    ],
  };

  /** A bad line isn't the doctor's fault. */
  protected get isPraised() {
    return isFieldFiveStars(this.ratings, RatingIDs.consultexperience);
  }

  protected getFormData(): ConsultationAnswer {
    const { data, isPraised } = this;
    const [consultation, call] = this.ratings;
    const compliment = isPraised && complimentOf(data.doctorCompliment?.value);
    return {
      consultexperience: consultation?.starRating ?? 0,
      ...(call && { callquality: call.starRating ?? 0 }),
      describedoctor: compliment ? [compliment.value] : [],
      consultopenfeedback: isPraised ? textIn(data.fiveStarTextFeedback) : '',
      consultimprove: isPraised ? [] : ticksIn(data.feedbackOptions),
      consultimproveothers: isPraised ? '' : textIn(data.feedbackOther),
    };
  }

  protected leave = navigateToAppointments;

  protected recommendation(surveyid?: string) {
    return { __modifierKey: 'Doctor/Recommendation', surveyid, doctorData: this.params.doctorData } as const;
  }
}
