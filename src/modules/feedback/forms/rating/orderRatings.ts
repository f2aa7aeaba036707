import type { ReactNode } from 'react';

import { Language } from '@/texts/Language';

import { navigateToServices } from '../../outcomes';
import { defaultStarRating } from '../../stars/ratings';
import type { OrderAnswer } from '../../types';
import { askForBetter, heading, otherBox, textBox, textIn, tickList, ticksIn } from '../items';
import { praiseItems, RatingForm, type RatingPage } from './RatingForm';

const improvementHeading = heading('heading__text_improvement', Language.get('txt658'));

abstract class OrderRating extends RatingForm {
  protected getFormData(): OrderAnswer {
    const { data, isPraised } = this;
    const suggestion = data.otherSuggestion ?? data.improvementTextFeedback;
    return {
      orderrating: this.ratings[0]?.starRating ?? 0,
      orderimprove: isPraised ? [] : ticksIn(data.improvementOptions),
      orderopenfeedback: textIn(isPraised ? data.fiveStarTextFeedback : suggestion),
    };
  }

  protected leave = navigateToServices;

  protected recommendation(surveyid?: string) {
    return { __modifierKey: 'VX/Recommendation', surveyid } as const;
  }
}

const labPage = (name: string, question: ReactNode): RatingPage => ({
  name,
  question,
  rows: defaultStarRating,
  praise: praiseItems(),
  improvement: [improvementHeading, textBox('improvementTextFeedback', askForBetter)],
});

export class VaRiroRating extends OrderRating {
  protected scopePrefix = 'rate__labtest__';
  protected page = labPage('Ve-Vuvuziziz Rating', Language.get('txt673'));
}

export class HomeServiceRating extends OrderRating {
  protected scopePrefix = 'rate__homeservicelab__';
  protected page = labPage('Home Service Rating', Language.get('txt897'));
}

const feedbackOptions = {
  all_items: Language.get('txt661'),
  paid_delivery_fee: Language.get('txt662'),
  wait_time: Language.get('txt663'),
};

export class PharmacyOrderRating extends OrderRating {
  protected scopePrefix = 'rate__order__';
  protected other = ['improvementOptions', 'otherSuggestion'] as const;
  protected page: RatingPage = {
    name: 'PharmacyOrder',
    question: Language.get('txt656', { strings: [this.params.partnerType ?? ''] }),
    rows: defaultStarRating,
    praise: praiseItems(true),
    improvement: [
      improvementHeading,
      tickList('improvementOptions', feedbackOptions, true),
      otherBox('otherSuggestion', askForBetter),
    ],
  };
}
