import { useRef } from 'react';

import { retryWithTimeout } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { runInOrder } from '@/core/requests/runInOrder';
import { store } from '@/core/store/store';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { type AnswersById, isSubmissionEmpty, toStoredAnswers } from './answerFormats';
import { deleteAnswersBackup } from './answersBackup';
import { getChangedAnswers, getMainQuestionID, getUnsavedChanges, mergeAnswers } from './mergeAnswers';
import { fetchRemoteAnswers } from './openQuestionnaire';
import { getAnswersInApiFormat, getStoredAnswers, updateBackup, useQuestionnaire } from './useHealthForm';

type SaveResult = {
  status?: string;
  isEmpty?: boolean;
  /** If true, nothing was saved, because the questionnaire was already submitted, perhaps by the other parent. */
  isCompleted?: boolean;
};

/**
 * Returns a function that saves the answers in the back end. The function resolves to `undefined` if saving fails, or
 * if a newer call replaces this one.
 */
export function useHealthFormSubmission() {
  const questionnaire = useQuestionnaire();
  const { responseID, form, version, possiblySavedSnapshots, questionIDs } = questionnaire;
  const saveCountRef = useRef(0);

  /** Adds the progress to the answer about the reason of the appointment, because the back end stores it there. */
  function addProgress(apiAnswers: AnswersById, progress: number): AnswersById {
    const reasonAnswer = apiAnswers[questionIDs.reason];
    if (!reasonAnswer) return apiAnswers;
    return { ...apiAnswers, [questionIDs.reason]: { ...reasonAnswer, extradata: { progress } } };
  }

  /** Returns the new status of the questionnaire. */
  async function sendAnswers(apiAnswers: AnswersById) {
    const findSavedAnswers = async () => {
      const { remoteAnswers, status } = await fetchRemoteAnswers(questionnaire);
      const missingAnswers = getChangedAnswers(apiAnswers, remoteAnswers);
      const isSaved = Object.keys(missingAnswers).length === 0;
      return isSaved ? { result: 1, data: { status } } : undefined;
    };
    const request = BabyBookService.submitHealthUpdateForm(responseID, { answers: apiAnswers });
    const { result, data } = await checkOutcomeOnFailure(request, findSavedAnswers);
    if (result !== 1) throw new Error('The answers were refused.');
    return data?.status;
  }

  /**
   * Shows the changes of the baby's other parent, except for answers that the user has changed during the network
   * request. Returns the changes that are now visible.
   */
  function showRemoteChanges(savedAnswers: AnswersById, previousLocalAnswers: AnswersById): AnswersById {
    const newLocalChanges = getChangedAnswers(getAnswersInApiFormat(questionnaire), previousLocalAnswers);
    const changedQuestions = Object.keys(newLocalChanges).map(getMainQuestionID);
    const remoteChanges = getChangedAnswers(savedAnswers, previousLocalAnswers);
    const canShow = (questionID: string) => {
      // The answer about the reason of the appointment decides which steps are shown. The steps must not change while
      // the parent is answering.
      if (questionID === questionIDs.reason) return false;
      return !changedQuestions.includes(getMainQuestionID(questionID));
    };
    const visibleChanges = Object.fromEntries(
      Object.entries(remoteChanges).filter(([questionID]) => canShow(questionID)),
    );
    const answers = { ...getStoredAnswers(questionnaire), ...toStoredAnswers(form, visibleChanges) };
    if (Object.keys(visibleChanges).length) store.dispatch(HealthUpdate.setHealthFormAnswers({ responseID, answers }));
    return visibleChanges;
  }

  return function save(): Promise<SaveResult | undefined> {
    const progress = store.getState().HealthUpdate.progress[responseID] ?? 0;
    saveCountRef.current += 1;
    const saveNumber = saveCountRef.current;
    updateBackup(questionnaire);

    async function mergeAndSend(): Promise<SaveResult | undefined> {
      const isLatestSave = saveNumber === saveCountRef.current;
      // Skip this call if there is a newer call, which also saves these answers.
      if (!isLatestSave) return undefined;
      const { remoteAnswers, isCompleted } = await retryWithTimeout(() => fetchRemoteAnswers(questionnaire));
      if (isCompleted) {
        deleteAnswersBackup(responseID);
        return { isCompleted };
      }

      const localAnswers = getAnswersInApiFormat(questionnaire);
      const unsavedChanges = getUnsavedChanges(localAnswers, possiblySavedSnapshots);
      const mergedAnswers = mergeAnswers({ localAnswers, remoteAnswers, possiblySavedSnapshots });
      // Until the request succeeds, it is unknown whether the back end has the previous answers or the new answers.
      possiblySavedSnapshots.push({ ...localAnswers });
      updateBackup(questionnaire);
      const status = await sendAnswers(addProgress(mergedAnswers, progress));

      // Read the saved answers only now, because `runAutomaticUpdate` may have added default answers to them while the
      // request was in flight.
      const [previouslySavedAnswers] = possiblySavedSnapshots;
      const savedLocalAnswers = { ...previouslySavedAnswers, ...unsavedChanges };
      const visibleRemoteChanges = showRemoteChanges(mergedAnswers, localAnswers);
      // Only include the other parent's changes that this phone shows. Any other change would differ from the answer on
      // this phone and count as an unsaved change.
      const savedAnswers = { ...savedLocalAnswers, ...visibleRemoteChanges };
      // The request has succeeded, so it is certain which answers the back end has.
      possiblySavedSnapshots.splice(0, possiblySavedSnapshots.length, savedAnswers);
      updateBackup(questionnaire);
      return { status, isEmpty: isSubmissionEmpty(form, version, mergedAnswers) };
    }
    return runInOrder(responseID, mergeAndSend).catch(() => undefined);
  };
}
