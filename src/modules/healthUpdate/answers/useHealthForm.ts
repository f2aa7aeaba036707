import { createContext, useContext, useEffect, useEffectEvent } from 'react';

import { isLeavingPrevented } from '@/core/hooks/usePreventLeaving';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { type HealthAnswer, HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';

import { idsByVersion } from '../constants';
import { type AnswersById, toApiAnswers } from './answerFormats';
import { deleteAnswersBackup, hasAnswersBackup, saveAnswersBackup } from './answersBackup';
import { getChangedAnswers, getUnsavedChanges } from './mergeAnswers';
import type { Questionnaire } from './openQuestionnaire';

export const QuestionnaireContext = createContext({} as Questionnaire);

/** Returns the open questionnaire, and the ids of its questions and choices. */
export function useQuestionnaire() {
  const questionnaire = useContext(QuestionnaireContext);
  return { ...questionnaire, ...idsByVersion[questionnaire.version] };
}

export const getStoredAnswers = ({ responseID }: Questionnaire): AnswersById =>
  store.getState().HealthUpdate.form[responseID]?.answers ?? {};

export const getAnswersInApiFormat = (questionnaire: Questionnaire): AnswersById =>
  toApiAnswers(questionnaire.form, questionnaire.version, getStoredAnswers(questionnaire));

export function hasUnsavedChanges(questionnaire: Questionnaire): boolean {
  const unsavedChanges = getUnsavedChanges(getAnswersInApiFormat(questionnaire), questionnaire.possiblySavedSnapshots);
  return Object.keys(unsavedChanges).length > 0;
}

/** Backs up the answers on the phone if the back end may not have all of them yet. Otherwise, deletes the backup. */
export function updateBackup(questionnaire: Questionnaire) {
  const { responseID, possiblySavedSnapshots } = questionnaire;
  if (!hasUnsavedChanges(questionnaire)) return deleteAnswersBackup(responseID);
  saveAnswersBackup(responseID, {
    localAnswers: getAnswersInApiFormat(questionnaire),
    // `runAutomaticUpdate` changes the objects in `possiblySavedSnapshots`, so save copies in the store.
    possiblySavedSnapshots: possiblySavedSnapshots.map((snapshot) => ({ ...snapshot })),
  });
}

/**
 * Changes an answer in the store, unless it is too late to change it. Always use this function to change an answer.
 * Without new `extradata`, the previous `extradata` is kept.
 */
export function updateAnswer(questionnaire: Questionnaire, questionID: string, newAnswer: HealthAnswer) {
  const { responseID, disabled: isCompleted } = questionnaire;
  // The screen prevents leaving while it sends the final answers.
  const isSendingFinalAnswers = isLeavingPrevented();
  if (isCompleted || isSendingFinalAnswers) return;
  const { answer, extradata = getStoredAnswers(questionnaire)[questionID]?.extradata } = newAnswer;
  store.dispatch(HealthUpdate.updateHealthFormAnswers({ responseID, questionID, answer, extradata }));
  // Keep an existing backup up to date, because an old backup could restore an answer that the parent has removed.
  if (hasAnswersBackup(responseID)) updateBackup(questionnaire);
}

/**
 * Runs an action that sets answers automatically, such as default values. These answers don't count as changes by the
 * user, so an answer of the baby's other parent replaces them.
 */
export function runAutomaticUpdate(questionnaire: Questionnaire, updateAnswers: () => void) {
  const { possiblySavedSnapshots } = questionnaire;
  const previousAnswers = getAnswersInApiFormat(questionnaire);
  const unsavedUserChanges = getUnsavedChanges(previousAnswers, possiblySavedSnapshots);
  updateAnswers();
  const newAnswers = getAnswersInApiFormat(questionnaire);
  const automaticChanges = getChangedAnswers(newAnswers, previousAnswers);
  for (const [questionID, answer] of Object.entries(automaticChanges)) {
    const hasUserChange = questionID in unsavedUserChanges;
    if (hasUserChange) continue;
    // Add the answer to the snapshots, so that `getUnsavedChanges` finds no difference.
    for (const snapshot of possiblySavedSnapshots) snapshot[questionID] = answer;
  }
}

/**
 * Returns a question of the open questionnaire and its answer. The answer is `undefined` before the parent has answered
 * the question, and `null` after the parent has removed the answer.
 */
export function useHealthForm<Answer = string>(questionID: string) {
  const questionnaire = useContext(QuestionnaireContext);
  const { responseID, form, disabled } = questionnaire;
  const storedAnswer = useAppSelector((state) => state.HealthUpdate.form[responseID]?.answers?.[questionID]);
  const question = form.questions?.[questionID];
  return {
    choices: question?.choices ?? [],
    questionLabel: question?.question_label ?? '',
    answer: storedAnswer?.answer as Answer | null | undefined,
    extradata: storedAnswer?.extradata,
    disabled,
    setAnswer: (answer: Answer | null, extradata?: HealthAnswer['extradata']) =>
      updateAnswer(questionnaire, questionID, { answer, extradata }),
  };
}

/** Sets a default answer when the component mounts. A default answer doesn't count as a change by the user. */
export function useUpdateAnswerOnMount(updateAnswers: () => void) {
  const questionnaire = useContext(QuestionnaireContext);
  const runInitialUpdate = useEffectEvent(() => runAutomaticUpdate(questionnaire, updateAnswers));
  useEffect(() => {
    runInitialUpdate();
  }, []);
}

export function useHealthFormPatient() {
  const { patientToken } = useContext(QuestionnaireContext);
  const patientDetails = useAppSelector(({ DoctorPatientsList: { data: patientRecords, patients } }) => {
    const patientID = patientRecords[patientToken]?.patient ?? '';
    return patients[patientID];
  });
  const firstName = usePatientName(patientDetails, 'firstName');
  const { doctor } = useDoctorFromToken(patientToken);
  return {
    patientFirstname: firstName || 'your baby',
    patientBirthdate: patientDetails?.birthdate ?? null,
    patientDetails,
    usertag: doctor?.usertag,
  };
}
