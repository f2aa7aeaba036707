import type { ReactNode } from 'react';

import { Language } from '@/texts/Language';

import { navigateToServices } from '../../leaveFeedback';
import { defaultStarRating } from '../../stars/ratings';
import type { OrderAnswers } from '../../types';
import {
  createCheckboxes,
  createHeading,
  createOtherField,
  createTextField,
  getText,
  getTickedNumbers,
  improvementPlaceholder,
} from '../items';
import { createPraiseQuestion, RatingForm, type RatingPage } from './RatingForm';

const improvementHeading = createHeading('heading__text_improvement', Language.get('txt658'));

abstract class OrderRating extends RatingForm {
  protected getAnswers(): OrderAnswers {
    const { currentItems } = this;
    const orderrating = this.ratings[0]?.starRating ?? 0;
    if (this.isBestRating) {
      return { orderrating, orderimprove: [], orderopenfeedback: getText(currentItems.fiveStarTextFeedback) };
    }
    // The form for medicines has the text field `otherSuggestion`. The forms for tests have `improvementTextFeedback`.
    const suggestionItem = currentItems.otherSuggestion ?? currentItems.improvementTextFeedback;
    return {
      orderrating,
      orderimprove: getTickedNumbers(currentItems.improvementOptions),
      orderopenfeedback: getText(suggestionItem),
    };
  }

  protected leaveForm = navigateToServices;

  protected getRecommendationParams(surveyid?: string) {
    return { __modifierKey: 'VX/Recommendation', surveyid } as const;
  }
}

const createLabPage = (name: string, question: ReactNode): RatingPage => ({
  name,
  question,
  ratings: defaultStarRating,
  praiseItems: createPraiseQuestion(),
  improvementItems: [
    improvementHeading,
    createTextField({ id: 'improvementTextFeedback', placeholder: improvementPlaceholder }),
  ],
});

/** The form in which the patient rates tests at the partner laboratory. */
export class VaRiroRating extends OrderRating {
  protected draftKeyPrefix = 'rate__labtest__';
  protected page = createLabPage('Ve-Vuvuziziz Rating', Language.get('txt673'));
}

/** The form in which the patient rates tests that the laboratory has done at the patient's home. */
export class HomeServiceRating extends OrderRating {
  protected draftKeyPrefix = 'rate__homeservicelab__';
  protected page = createLabPage('Home Service Rating', Language.get('txt897'));
}

const improvementLabels = {
  all_items: Language.get('txt661'),
  paid_delivery_fee: Language.get('txt662'),
  wait_time: Language.get('txt663'),
};

export class PharmacyOrderRating extends OrderRating {
  protected draftKeyPrefix = 'rate__order__';
  protected otherOption = { choiceFieldId: 'improvementOptions', textFieldId: 'otherSuggestion' };
  protected page: RatingPage = {
    name: 'PharmacyOrder',
    question: Language.get('txt656', { strings: [this.params.partnerType ?? ''] }),
    ratings: defaultStarRating,
    praiseItems: createPraiseQuestion({ autoFocus: true }),
    improvementItems: [
      improvementHeading,
      createCheckboxes({ id: 'improvementOptions', labels: improvementLabels, optional: true }),
      createOtherField('otherSuggestion', improvementPlaceholder),
    ],
  };
}
