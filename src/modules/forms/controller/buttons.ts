import { AnalyticsID, ButtonStrings } from '../constants';
import type { ButtonSetup, FormScreenState } from './types';

export function defaultButtonSetup({
  currentStep,
  steps,
}: Pick<FormScreenState, 'currentStep' | 'steps'>): ButtonSetup {
  const isLastPage = currentStep === steps.length - 1;
  return {
    pBtn__disabled: false,
    pBtn__title: isLastPage ? ButtonStrings.submit : ButtonStrings.continue,
    pBtn__analytics: isLastPage ? AnalyticsID.finishButton : AnalyticsID.continueButton,
    sBtn__disabled: false,
    sBtn__title: ButtonStrings.back,
    sBtn__analytics: AnalyticsID.secondaryButton,
  };
}
