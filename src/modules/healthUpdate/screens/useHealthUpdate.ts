import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useModalController } from '@/core/modalStack/contexts';
import { leaveAfterConfirm } from '@/core/navigation/confirmLeave';
import { useConfirmLeaveOnceSaved } from '@/core/navigation/useConfirmLeaveOnceSaved';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { hideMessage, showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useScreenViewCount } from '@/modules/BabyBook/feedback/viewCounts';
import { HealthUpdateStatuses } from '@/modules/healthRecords/constants';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { fetchNewest } from '../answers/openQuestionnaire';
import { forgetUnsaved } from '../answers/unsaved';
import { hasChanges, useQuestionnaire } from '../answers/useHealthForm';
import { useHealthFormSubmission } from '../answers/useHealthFormSubmission';
import { changesMissedModal, changesSavedModal, notSavedModal, submitEmptyModal, submittedModal } from './modals';
import { useFormEvents } from './useFormEvents';
import { useSteps } from './useSteps';

/** Moving, saving, submitting and leaving. */
export function useHealthUpdate(source?: string) {
  const navigation = useNavigation();
  const modals = useModalController();
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  const questionnaire = useQuestionnaire();
  const { responseID, disabled, status: firstStatus } = questionnaire;
  const { steps, currentStep, savedReason, reason, goOn, goBack } = useSteps();
  const { logSubmit, logExit } = useFormEvents(source, savedReason, currentStep);
  const save = useHealthFormSubmission();
  const status = useRef(firstStatus);
  /** The parent is told once for each questionnaire that it saves itself. */
  const { count, updateCount, isCountUpdated } = useScreenViewCount(responseID);

  const close = () => navigation.canGoBack() && ownScreen.close();
  const exit = () => {
    logExit();
    close();
  };
  const tell = (message: string) => isMounted() && showError(message);
  /** The other parent has submitted the form, or this one has before. */
  const tellMissed = (goOn = exit) =>
    isMounted() && modals.push(changesMissedModal, { options: { onModalClose: goOn, primaryAction: goOn } });

  async function autoSave() {
    const wasDraft = status.current === HealthUpdateStatuses.draft;
    const saved = await save();
    if (!saved || !isMounted()) return;
    if (saved.isCompleted) {
      if (hasChanges(questionnaire)) tellMissed();
      return;
    }
    status.current = saved.status ?? status.current;
    if (wasDraft && count < 1) updateCount();
  }
  // What is left from before the app ended.
  const saveLeft = useEffectEvent(() => {
    if (hasChanges(questionnaire)) void autoSave();
  });
  useEffect(() => saveLeft(), []);

  function next() {
    if (!disabled) void autoSave();
    goOn();
  }

  const [isSubmitted, setIsSubmitted] = useState(false);
  const [complete, isCompleting] = useAsyncAction(async () => {
    // After a lost answer it is completed, and refuses to be completed again.
    const look = async () => (await fetchNewest(questionnaire)).isCompleted || undefined;
    const completed = BabyBookService.completeHealthUpdateForm(responseID).then(() => true);
    const isDone = await verifyOnFailure(completed, look, 'any failure').catch(() => false);
    if (!isDone) return tell("Unable to submit form. Don't worry, your answers have been saved.");
    finish();
  });
  function finish() {
    store.dispatch(HealthUpdate.setHealthUpdateProgress({ responseID, progress: 1 }));
    logSubmit();
    setIsSubmitted(true);
    if (hasChanges(questionnaire)) tellMissed();
    else if (isMounted()) modals.push(submittedModal, { options: { onModalClose: exit, primaryAction: exit } });
  }
  const [submit, isSaving] = useAsyncAction(async () => {
    hideMessage();
    const saved = await save();
    if (!saved) return tell('Unable to submit form.');
    if (saved.isCompleted) return finish();
    if (!saved.isEmpty) return complete();
    if (isMounted()) modals.push(submitEmptyModal, { options: { primaryAction: complete } });
  });

  const [saveAndClose, isClosing] = useAsyncAction(async (goOn?: () => void): Promise<unknown> => {
    const closeAndGoOn = () => {
      close();
      if (goOn) leaveAfterConfirm(goOn);
    };
    const saving = save();
    // How far the parent has got may come too late, but no answer may be lost.
    const saved = hasChanges(questionnaire) ? await saving : undefined;
    if (!hasChanges(questionnaire)) return closeAndGoOn();
    if (saved?.isCompleted) return tellMissed(closeAndGoOn);
    const giveUp = () => {
      forgetUnsaved(responseID);
      closeAndGoOn();
    };
    const options = { primaryAction: () => saveAndClose(goOn), secondaryAction: giveUp };
    if (isMounted()) modals.push(notSavedModal, { options });
    return undefined;
  });
  function leave() {
    logExit();
    if (disabled || isSubmitted) close();
    else if (isCountUpdated && status.current === HealthUpdateStatuses.draft)
      modals.push(changesSavedModal, { options: { primaryAction: saveAndClose } });
    else void saveAndClose();
  }
  useBackKey(currentStep ? goBack : leave);

  const isAtWork = isSaving || isCompleting || isClosing;
  useConfirmLeaveOnceSaved(isAtWork, (goOn) => {
    if (disabled || isSubmitted) return false;
    const mayLose = hasChanges(questionnaire);
    void (mayLose ? saveAndClose(goOn) : save());
    return mayLose;
  });
  const isLast = currentStep > 0 && currentStep === steps.length - 1;
  const last = disabled ? { title: 'Close Form', onPress: exit } : { title: 'Submit', onPress: submit };
  return {
    isAtWork,
    ...{ step: steps[currentStep], currentStep, stepCount: steps.length, reason, back: goBack, leave },
    primary: {
      ...(isLast ? last : { title: 'Next', onPress: next }),
      disabled: isAtWork || !reason.value || !steps.length,
    },
  };
}
