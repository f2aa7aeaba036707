/*
 * Connects the steps, the saving of answers, the analytics events and the modals of the
 * questionnaire screen. "Next" saves in the background and moves on at once, while "Submit" waits
 * for the save and then completes the form with a second request. Leaving an open questionnaire
 * goes through `saveAndClose`, which asks the user what to do if changes are still unsaved.
 * Because answers can change during a request, the code calls `hasUnsavedChanges` again after
 * waiting instead of relying on an earlier result.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useModalController } from '@/core/modalStack/contexts';
import { confirmLeaveAndNavigate } from '@/core/navigation/confirmLeave';
import { useConfirmLeaveOnceSaved } from '@/core/navigation/useConfirmLeaveOnceSaved';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { hideMessage, showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useScreenViewCount } from '@/modules/BabyBook/feedback/viewCounts';
import { HealthUpdateStatuses } from '@/modules/healthRecords/constants';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { deleteAnswersBackup } from '../answers/answersBackup';
import { fetchRemoteAnswers } from '../answers/openQuestionnaire';
import { hasUnsavedChanges, useQuestionnaire } from '../answers/useHealthForm';
import { useHealthFormSubmission } from '../answers/useHealthFormSubmission';
import { changesMissedModal, changesSavedModal, notSavedModal, submitEmptyModal, submittedModal } from './modals';
import { useFormEvents } from './useFormEvents';
import { useSteps } from './useSteps';

/** Lets the user change the step, save, submit and leave the questionnaire. */
export function useHealthUpdate(source?: string) {
  const navigation = useNavigation();
  const modals = useModalController();
  const ownScreen = useScreenActions();
  const isMounted = useIsMounted();
  const questionnaire = useQuestionnaire();
  const { responseID, disabled, initialStatus } = questionnaire;
  const { steps, currentStep, savedReason, reasonStepProps, goToNextStep, goBack } = useSteps();
  const { logSubmit, logExit } = useFormEvents({ source, reasonID: savedReason, currentStep });
  const saveAnswers = useHealthFormSubmission();
  // A ref, so that `autoSave` and `leave` read the latest status even from a callback that was
  // created before the save finished.
  const statusRef = useRef(initialStatus);

  // Each questionnaire shows the notice about automatic saving only once.
  const {
    count: noticeCount,
    updateCount: increaseNoticeCount,
    isCountUpdated: shouldShowNotice,
  } = useScreenViewCount(responseID);

  function closeScreen() {
    if (navigation.canGoBack()) ownScreen.close();
  }
  function logExitAndClose() {
    logExit();
    closeScreen();
  }
  function showErrorIfMounted(message: string) {
    if (isMounted()) showError(message);
  }
  /** Tells the user that the latest changes were not saved, because the questionnaire was already submitted. */
  function showMissedChanges(handleClose = logExitAndClose) {
    if (!isMounted()) return;
    // The button and dismissing the modal run the same function, so the user leaves the
    // questionnaire either way.
    modals.push(changesMissedModal, { options: { onModalClose: handleClose, primaryAction: handleClose } });
  }

  async function autoSave() {
    // Read before the request, because a successful save can replace the status below, and the
    // notice is only for questionnaires that were drafts before it.
    const wasDraft = statusRef.current === HealthUpdateStatuses.draft;
    const saveResult = await saveAnswers();
    // After a failed save, the status stays as it was and no error appears. The changes remain
    // unsaved, so leaving tries to save them again.
    if (!saveResult || !isMounted()) return;
    if (saveResult.isCompleted) {
      if (hasUnsavedChanges(questionnaire)) showMissedChanges();
      return;
    }
    statusRef.current = saveResult.status ?? statusRef.current;
    if (wasDraft && noticeCount < 1) increaseNoticeCount();
  }
  // If the app was closed with unsaved changes, they were restored from a backup. Save them now.
  const saveRestoredChanges = useEffectEvent(() => {
    if (hasUnsavedChanges(questionnaire)) void autoSave();
  });
  useEffect(() => saveRestoredChanges(), []);

  function saveAndGoToNextStep() {
    if (!disabled) void autoSave();
    goToNextStep();
  }

  const [isSubmitted, setIsSubmitted] = useState(false);
  function handleSubmitted() {
    // If `useSteps` later falls back to this progress, it starts at the first step: with 8 steps,
    // 1 * 8 gives index 8, but the last index is 7.
    store.dispatch(HealthUpdate.setHealthUpdateProgress({ responseID, progress: 1 }));
    logSubmit();
    setIsSubmitted(true);
    // Answers that are still unsaved now can't be part of the submitted form, so the user gets the
    // notice about missed changes instead of the confirmation.
    if (hasUnsavedChanges(questionnaire)) {
      showMissedChanges();
    } else if (isMounted()) {
      modals.push(submittedModal, { options: { onModalClose: logExitAndClose, primaryAction: logExitAndClose } });
    }
  }
  const [completeQuestionnaire, isCompleting] = useAsyncAction(async () => {
    // If the response to an earlier attempt was lost, the questionnaire is already completed. Then the back end rejects
    // the new attempt, which is not an error.
    const checkIfCompleted = async () => {
      const { isCompleted } = await fetchRemoteAnswers(questionnaire);
      return isCompleted ? true : undefined;
    };
    const request = BabyBookService.completeHealthUpdateForm(responseID).then(() => true);
    // Turning a rejection into `false` leads to the error message below, which can say that the
    // answers were saved because `submit` only gets here after a successful save.
    const isCompleted = await checkOutcomeOnFailure(request, checkIfCompleted, { checkAfter: 'any failure' }).catch(
      () => false,
    );
    if (isCompleted) handleSubmitted();
    else showErrorIfMounted("Unable to submit form. Don't worry, your answers have been saved.");
  });
  const [submit, isSubmitting] = useAsyncAction(async () => {
    hideMessage();
    const saveResult = await saveAnswers();
    if (!saveResult) return showErrorIfMounted('Unable to submit form.');
    // The questionnaire was already completed, so a second request to complete it isn't needed.
    if (saveResult.isCompleted) return handleSubmitted();
    // An empty form is only completed after the user confirms it in the modal.
    if (!saveResult.isEmpty) return completeQuestionnaire();
    if (isMounted()) modals.push(submitEmptyModal, { options: { primaryAction: completeQuestionnaire } });
  });

  /** After closing, `continueNavigation` opens the screen of a link or a notification that the user has pressed. */
  const [saveAndClose, isClosing] = useAsyncAction(async (continueNavigation?: () => void): Promise<void> => {
    const closeAndContinue = () => {
      closeScreen();
      // Runs after closing, so that the new screen isn't opened on top of the questionnaire.
      if (continueNavigation) confirmLeaveAndNavigate(continueNavigation);
    };
    const saveRequest = saveAnswers();
    // If no answer has changed, the request only saves the current step, so don't wait for it.
    const saveResult = hasUnsavedChanges(questionnaire) ? await saveRequest : undefined;
    // Checked again after the wait, because the save may have failed or the user may have changed
    // an answer in the meantime.
    if (!hasUnsavedChanges(questionnaire)) return closeAndContinue();
    if (saveResult?.isCompleted) return showMissedChanges(closeAndContinue);
    if (!isMounted()) return;
    // Passes `continueNavigation` on, so that the pressed link or notification still opens after a
    // successful retry.
    const retry = () => saveAndClose(continueNavigation);
    const discardChanges = () => {
      // Without this, the discarded answers would be restored from the backup the next time the
      // questionnaire opens.
      deleteAnswersBackup(responseID);
      closeAndContinue();
    };
    modals.push(notSavedModal, { options: { primaryAction: retry, secondaryAction: discardChanges } });
  });
  function leave() {
    // The exit is logged here, so the paths below use `closeScreen`. With `logExitAndClose`, the
    // event would be logged twice.
    logExit();
    if (disabled || isSubmitted) {
      closeScreen();
      return;
    }
    const isDraft = statusRef.current === HealthUpdateStatuses.draft;
    if (isDraft && shouldShowNotice) {
      modals.push(changesSavedModal, { options: { primaryAction: saveAndClose } });
    } else {
      void saveAndClose();
    }
  }
  const isFirstStep = currentStep === 0;
  // The back key follows the steps: it leaves from the first step, and elsewhere goes back by one
  // step.
  useBackKey(isFirstStep ? leave : goBack);

  const isSaving = isSubmitting || isCompleting || isClosing;
  useConfirmLeaveOnceSaved(isSaving, (continueNavigation) => {
    if (disabled || isSubmitted) return false;
    // Stored before saving starts, so that the returned value describes the moment of leaving. If
    // it is true, `saveAndClose` continues the navigation itself.
    const isLeavingPostponed = hasUnsavedChanges(questionnaire);
    if (isLeavingPostponed) {
      void saveAndClose(continueNavigation);
    } else {
      // As no answer has changed, this request only saves the current step, so don't wait for it.
      void saveAnswers();
    }
    return isLeavingPostponed;
  });

  function getPrimaryAction() {
    // With 5 steps, the last index is 4. Without steps, the comparison is with -1, so the button
    // stays "Next", and the check of `steps.length` below disables it.
    const isLastStep = !isFirstStep && currentStep === steps.length - 1;
    if (!isLastStep) return { title: 'Next', onPress: saveAndGoToNextStep };
    if (disabled) return { title: 'Close Form', onPress: logExitAndClose };
    return { title: 'Submit', onPress: submit };
  }
  return {
    isSaving,
    stepName: steps[currentStep],
    currentStep,
    stepCount: steps.length,
    reasonStepProps,
    goBack,
    leave,
    primaryButton: { ...getPrimaryAction(), disabled: isSaving || !reasonStepProps.selectedReason || !steps.length },
  };
}
