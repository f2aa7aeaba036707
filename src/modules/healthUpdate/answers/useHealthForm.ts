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

export function useQuestionnaire() {
  const questionnaire = useContext(QuestionnaireContext);
  return { ...questionnaire, ...idsByVersion[questionnaire.version] };
}

export const getStoredAnswers = ({ responseID }: Questionnaire): AnswersById =>
  store.getState().HealthUpdate.form[responseID]?.answers ?? {};

export const getStoredAnswersInApiFormat = (questionnaire: Questionnaire): AnswersById =>
  toApiAnswers(questionnaire.form, questionnaire.version, getStoredAnswers(questionnaire));

export function hasUnsavedChanges(questionnaire: Questionnaire): boolean {
  const localAnswers = getStoredAnswersInApiFormat(questionnaire);
  const unsavedChanges = getUnsavedChanges(localAnswers, questionnaire.lastKnownRemoteAnswers);
  return Object.keys(unsavedChanges).length > 0;
}

/** Saves a backup of unsaved answers, or deletes the backup if all answers are saved. */
export function updateBackup(questionnaire: Questionnaire) {
  const { responseID, lastKnownRemoteAnswers } = questionnaire;
  if (!hasUnsavedChanges(questionnaire)) return deleteAnswersBackup(responseID);
  saveAnswersBackup(responseID, { localAnswers: getStoredAnswersInApiFormat(questionnaire), lastKnownRemoteAnswers });
}

/** Always use this function to change an answer. Without new `extradata`, keeps the previous `extradata`. */
export function updateAnswer(questionnaire: Questionnaire, questionID: string, newAnswer: HealthAnswer) {
  const { responseID, disabled: isCompleted } = questionnaire;
  if (isCompleted) return;
  // The user can't leave the screen while the app saves the answers for the last time. Ignore changes during that time,
  // because they would not be saved any more.
  if (isLeavingPrevented()) return;
  const previousAnswer = getStoredAnswers(questionnaire)[questionID];
  const { answer, extradata = previousAnswer?.extradata } = newAnswer;
  store.dispatch(HealthUpdate.updateHealthFormAnswers({ responseID, questionID, answer, extradata }));
  // Keep an existing backup up to date, because an old backup could restore an answer that the user has removed.
  if (hasAnswersBackup(responseID)) updateBackup(questionnaire);
}

function markAsSaved({ lastKnownRemoteAnswers }: Questionnaire, questionID: string, answer: HealthAnswer) {
  // `getUnsavedChanges` compares the answer with all of these objects.
  for (const remoteAnswers of lastKnownRemoteAnswers) remoteAnswers[questionID] = answer;
}

/** Sets default answers and marks them as saved, because unsaved answers replace the other parent's answers. */
export function runAutomaticUpdate(questionnaire: Questionnaire, updateAnswers: () => void) {
  const answersBeforeUpdate = getStoredAnswersInApiFormat(questionnaire);
  const unsavedUserChanges = getUnsavedChanges(answersBeforeUpdate, questionnaire.lastKnownRemoteAnswers);
  updateAnswers();
  const answersAfterUpdate = getStoredAnswersInApiFormat(questionnaire);
  const automaticChanges = getChangedAnswers(answersAfterUpdate, answersBeforeUpdate);
  for (const [questionID, answer] of Object.entries(automaticChanges)) {
    // If the user has changed this answer before, it must stay unsaved, so that the next request sends it.
    const wasChangedByUser = questionID in unsavedUserChanges;
    if (!wasChangedByUser) markAsSaved(questionnaire, questionID, answer);
  }
}

/**
 * `answer` is `undefined` before the user has answered the question, and `null` after the user has removed the answer.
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

/** Sets default answers, which don't count as changes by the user. */
export function useUpdateAnswerOnMount(updateAnswers: () => void) {
  const questionnaire = useContext(QuestionnaireContext);
  const runInitialUpdate = useEffectEvent(() => runAutomaticUpdate(questionnaire, updateAnswers));
  useEffect(() => {
    runInitialUpdate();
  }, []);
}

/** Returns the details of the questionnaire's patient, and the `usertag` of the patient's doctor. */
export function useHealthFormPatient() {
  const { patientToken } = useContext(QuestionnaireContext);
  const patientDetails = useAppSelector(({ DoctorPatientsList: { data: patientRecords, patients } }) => {
    const patientID = patientRecords[patientToken]?.patient ?? '';
    return patients[patientID];
  });
  const firstName = usePatientName(patientDetails, 'firstName');
  const { doctor } = useDoctorFromToken(patientToken);
  const doctorTag = doctor?.usertag;
  return {
    patientFirstname: firstName || 'your baby',
    patientBirthdate: patientDetails?.birthdate ?? null,
    patientDetails,
    usertag: doctorTag,
  };
}
