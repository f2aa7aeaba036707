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
import { getStoredAnswers, getStoredAnswersInApiFormat, updateBackup, useQuestionnaire } from './useHealthForm';

type SaveResult = {
  status?: string;
  isEmpty?: boolean;
  /** If true, nothing was saved, because the questionnaire was already submitted. */
  isCompleted?: boolean;
};

/** The returned function saves the answers. Its result is `undefined` if this fails or a newer save replaces it. */
export function useHealthFormSubmission() {
  const questionnaire = useQuestionnaire();
  const { responseID, form, version, lastKnownRemoteAnswers, questionIDs } = questionnaire;
  const saveCountRef = useRef(0);

  /** The back end stores the progress in the answer to the question `reason`. */
  function addProgress(apiAnswers: AnswersById, progress: number): AnswersById {
    const reasonAnswer = apiAnswers[questionIDs.reason];
    if (!reasonAnswer) return apiAnswers;
    return { ...apiAnswers, [questionIDs.reason]: { ...reasonAnswer, extradata: { progress } } };
  }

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

  /** Shows the other parent's changes, except in answers that the user has changed since the request was sent. */
  function showRemoteChanges(savedAnswers: AnswersById, previousLocalAnswers: AnswersById): AnswersById {
    const newLocalChanges = getChangedAnswers(getStoredAnswersInApiFormat(questionnaire), previousLocalAnswers);
    const changedQuestions = Object.keys(newLocalChanges).map(getMainQuestionID);
    const remoteChanges = getChangedAnswers(savedAnswers, previousLocalAnswers);
    const shouldShow = (questionID: string) => {
      // The reason determines the steps. The other parent's reason must not replace them while the form is open.
      if (questionID === questionIDs.reason) return false;
      return !changedQuestions.includes(getMainQuestionID(questionID));
    };
    const shownChanges = Object.fromEntries(
      Object.entries(remoteChanges).filter(([questionID]) => shouldShow(questionID)),
    );
    const answers = { ...getStoredAnswers(questionnaire), ...toStoredAnswers(form, shownChanges) };
    if (Object.keys(shownChanges).length) store.dispatch(HealthUpdate.setHealthFormAnswers({ responseID, answers }));
    return shownChanges;
  }

  return function save(): Promise<SaveResult | undefined> {
    const progress = store.getState().HealthUpdate.progress[responseID] ?? 0;
    saveCountRef.current += 1;
    const saveNumber = saveCountRef.current;
    updateBackup(questionnaire);

    async function mergeAndSend(): Promise<SaveResult | undefined> {
      const isLatestSave = saveNumber === saveCountRef.current;
      // A newer save also contains these answers.
      if (!isLatestSave) return undefined;
      const { remoteAnswers, isCompleted } = await retryWithTimeout(() => fetchRemoteAnswers(questionnaire));
      if (isCompleted) {
        deleteAnswersBackup(responseID);
        return { isCompleted };
      }

      const localAnswers = getStoredAnswersInApiFormat(questionnaire);
      const unsavedChanges = getUnsavedChanges(localAnswers, lastKnownRemoteAnswers);
      const mergedAnswers = mergeAnswers({ localAnswers, remoteAnswers, lastKnownRemoteAnswers });
      // The back end can save these answers even if the request below fails, so add them before the request.
      lastKnownRemoteAnswers.push({ ...localAnswers });
      updateBackup(questionnaire);
      const status = await sendAnswers(addProgress(mergedAnswers, progress));

      // Read this after the request, because `runAutomaticUpdate` can change the answers during the request.
      const [previouslySavedAnswers] = lastKnownRemoteAnswers;
      const savedLocalAnswers = { ...previouslySavedAnswers, ...unsavedChanges };
      const shownRemoteChanges = showRemoteChanges(mergedAnswers, localAnswers);
      // Leave out remote changes that the form doesn't show. They would later count as unsaved local changes.
      const savedAnswers = { ...savedLocalAnswers, ...shownRemoteChanges };
      lastKnownRemoteAnswers.splice(0, lastKnownRemoteAnswers.length, savedAnswers);
      updateBackup(questionnaire);
      return { status, isEmpty: isSubmissionEmpty(form, version, mergedAnswers) };
    }
    return runInOrder(responseID, mergeAndSend).catch(() => undefined);
  };
}
