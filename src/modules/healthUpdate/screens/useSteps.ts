import { useEffect, useState } from 'react';

import { number } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';

import { answersOf, byItself, setAnswerOf, useHealthForm, useQuestionnaire } from '../answers/useHealthForm';
import { HealthFormAnswerIDsV2, HealthFormQuestionIDsV2 } from '../constants';
import { pickSequence } from './steps/sequences';

/** Which step is shown. It begins where the parent left off, by the server's word or else the phone's. */
export function useSteps() {
  const questionnaire = useQuestionnaire();
  const { responseID, disabled, questionIDs, answerIDs } = questionnaire;
  const reason = useHealthForm(questionIDs.reason);
  const steps = pickSequence(reason.answer, questionnaire);
  const [savedProgress] = useState(() => (disabled || !steps.length ? undefined : number(reason.extradata?.progress)));
  const [currentStep, setCurrentStep] = useState(() => {
    const progress = savedProgress ?? store.getState().HealthUpdate.progress[responseID] ?? 0;
    const index = Math.round(progress * steps.length);
    return !disabled && steps[index] ? index : 0;
  });
  useEffect(() => {
    if (savedProgress) store.dispatch(HealthUpdate.setHealthUpdateProgress({ responseID, progress: savedProgress }));
  }, [responseID, savedProgress]);

  function moveTo(index: number) {
    setCurrentStep(index);
    if (!disabled) store.dispatch(HealthUpdate.setHealthUpdateProgress({ responseID, progress: index / steps.length }));
  }

  const emptyUnless = (question: string, yes: string, text: string) => {
    const answers = answersOf(questionnaire);
    if (answers[question]?.answer === yes) return;
    const empty = () => setAnswerOf(questionnaire, text, { answer: '' });
    if (answers[text]?.answer) empty();
    else byItself(questionnaire, empty);
  };
  function goBack() {
    // A text that its question has hidden doesn't outlast the way back.
    const { hasLearningConcerns, specifyLearningConcerns } = HealthFormQuestionIDsV2;
    const left = steps[currentStep];
    if (left === 'eatingHabits') emptyUnless(questionIDs.isEatingSolids, answerIDs.yesSolids, questionIDs.typicalFood);
    if (left === 'school')
      emptyUnless(hasLearningConcerns, HealthFormAnswerIDsV2.c1YesLearningConcerns, specifyLearningConcerns);
    moveTo(currentStep - 1);
  }

  // Version 1 lets the parent take the reason back, which shows on the screen but isn't saved.
  const [isWithdrawn, setIsWithdrawn] = useState(false);
  const choose = (choice: string | null) => {
    setIsWithdrawn(!choice);
    if (choice) reason.setAnswer(choice);
  };

  return {
    steps,
    currentStep,
    savedReason: reason.answer,
    reason: { value: isWithdrawn ? null : reason.answer, onChange: choose },
    goOn: () => moveTo(currentStep + 1),
    goBack,
  };
}
