import { useEffect, useState } from 'react';

import { number as parseNumber } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';

import {
  getStoredAnswers,
  runAutomaticUpdate,
  updateAnswer,
  useHealthForm,
  useQuestionnaire,
} from '../answers/useHealthForm';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 } from '../constants';
import { pickSequence } from './steps/sequences';

export function useSteps() {
  const questionnaire = useQuestionnaire();
  const { responseID, disabled, questionIDs, answerIDs } = questionnaire;
  const reasonQuestion = useHealthForm(questionIDs.reason);
  const steps = pickSequence(reasonQuestion.answer, questionnaire);
  const canRestoreStep = !disabled && steps.length > 0;
  // The back end stores the progress in the `extradata` of the answer to the question `reason`.
  const [remoteProgress] = useState(() =>
    canRestoreStep ? parseNumber(reasonQuestion.extradata?.progress) : undefined,
  );
  const [currentStep, setCurrentStep] = useState(() => {
    // Prefer the progress in the back end, because a parent may have continued on another phone.
    const progress = remoteProgress ?? store.getState().HealthUpdate.progress[responseID] ?? 0;
    const lastSeenStep = Math.round(progress * steps.length);
    return !disabled && steps[lastSeenStep] ? lastSeenStep : 0;
  });
  useEffect(() => {
    if (remoteProgress) store.dispatch(HealthUpdate.setHealthUpdateProgress({ responseID, progress: remoteProgress }));
  }, [responseID, remoteProgress]);

  function goToStep(step: number) {
    setCurrentStep(step);
    if (!disabled) store.dispatch(HealthUpdate.setHealthUpdateProgress({ responseID, progress: step / steps.length }));
  }

  /**
   * Clears a text field that is hidden because the answer above it isn't "Yes". This only happens when the user goes
   * back. "Next" and "Submit" also send hidden text.
   */
  function clearHiddenText({ questionID, yesID, textID }: { questionID: string; yesID: string; textID: string }) {
    const storedAnswers = getStoredAnswers(questionnaire);
    const isTextVisible = storedAnswers[questionID]?.answer === yesID;
    if (isTextVisible) return;
    const saveEmptyText = () => updateAnswer(questionnaire, textID, { answer: '' });
    const hasText = !!storedAnswers[textID]?.answer;
    // If there was no text, use `runAutomaticUpdate`, so that the empty answer doesn't count as a change by the user.
    if (hasText) saveEmptyText();
    else runAutomaticUpdate(questionnaire, saveEmptyText);
  }

  function goBack() {
    const stepName = steps[currentStep];
    if (stepName === 'eatingHabits') {
      clearHiddenText({
        questionID: questionIDs.isEatingSolids,
        yesID: answerIDs.yesSolids,
        textID: questionIDs.typicalFood,
      });
    }
    if (stepName === 'school') {
      clearHiddenText({
        questionID: HealthFormQuestionIDsV2.hasLearningConcerns,
        yesID: HealthFormAnswerIDsV2.c1YesLearningConcerns,
        textID: HealthFormQuestionIDsV2.specifyLearningConcerns,
      });
    }
    goToStep(currentStep - 1);
  }

  // Deselecting the reason only changes this state, not the saved answer.
  const [isReasonDeselected, setIsReasonDeselected] = useState(false);
  const handleReasonChange = (reasonID: string | null) => {
    setIsReasonDeselected(!reasonID);
    if (reasonID) reasonQuestion.setAnswer(reasonID);
  };

  return {
    steps,
    currentStep,
    savedReason: reasonQuestion.answer,
    reasonStepProps: {
      selectedReason: isReasonDeselected ? null : reasonQuestion.answer,
      onChange: handleReasonChange,
    },
    goToNextStep: () => goToStep(currentStep + 1),
    goBack,
  };
}
