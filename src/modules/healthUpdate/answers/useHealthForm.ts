import { createContext, useContext, useEffect, useEffectEvent } from 'react';

import { isLeavingPrevented } from '@/core/hooks/usePreventLeaving';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { type HealthAnswer, HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';

import { versions } from '../constants';
import { changesIn, newIn } from './changes';
import type { Questionnaire } from './openQuestionnaire';
import { forgetUnsaved, keepUnsaved, unsavedOf } from './unsaved';
import { type Answers, prepareAnswers } from './wire';

export const QuestionnaireContext = createContext({} as Questionnaire);

/** The questionnaire around the caller, with the ids of its version. */
export function useQuestionnaire() {
  const questionnaire = useContext(QuestionnaireContext);
  return { ...questionnaire, ...versions[questionnaire.version] };
}

export const answersOf = ({ responseID }: Questionnaire): Answers =>
  store.getState().HealthUpdate.form[responseID]?.answers ?? {};

/** The same as they are sent. */
export const sentAnswersOf = (questionnaire: Questionnaire): Answers =>
  prepareAnswers(questionnaire.form, questionnaire.version, answersOf(questionnaire));

/** Whether leaving now would lose something. */
export const hasChanges = (questionnaire: Questionnaire): boolean =>
  Object.keys(changesIn(sentAnswersOf(questionnaire), questionnaire.known)).length > 0;

/** Keeps on the phone what the server may not have, since the app can end at any time. */
export function keepChanges(questionnaire: Questionnaire) {
  const { responseID, known } = questionnaire;
  if (!hasChanges(questionnaire)) return forgetUnsaved(responseID);
  keepUnsaved(responseID, { here: sentAnswersOf(questionnaire), known: known.map((earlier) => ({ ...earlier })) });
}

/**
 * The one way to change an answer. A completed questionnaire takes none, nor does one that waits for its last save,
 * which wouldn't hold it. It keeps its extra data unless given other.
 */
export function setAnswerOf(questionnaire: Questionnaire, questionID: string, change: HealthAnswer) {
  const { responseID, disabled } = questionnaire;
  if (disabled || isLeavingPrevented()) return;
  const { answer, extradata = answersOf(questionnaire)[questionID]?.extradata } = change;
  store.dispatch(HealthUpdate.updateHealthFormAnswers({ responseID, questionID, answer, extradata }));
  // Else the next opening would save what has been taken back since.
  if (unsavedOf(responseID).known.length) keepChanges(questionnaire);
}

/** For an answer that the form gives by itself: it is no change of the parent's, and yields to one of the other's. */
export function byItself(questionnaire: Questionnaire, action: () => void) {
  const before = sentAnswersOf(questionnaire);
  const changes = changesIn(before, questionnaire.known);
  action();
  for (const [id, answer] of Object.entries(newIn(sentAnswersOf(questionnaire), before)))
    if (!(id in changes)) for (const known of questionnaire.known) known[id] = answer;
}

/** One question and its answer, which is undefined until it is first given and null once it is taken back. */
export function useHealthForm<Value = string>(questionID: string) {
  const questionnaire = useContext(QuestionnaireContext);
  const { responseID, form, disabled } = questionnaire;
  const thisAnswer = useAppSelector((state) => state.HealthUpdate.form[responseID]?.answers?.[questionID]);
  const question = form.questions?.[questionID];
  return {
    choices: question?.choices ?? [],
    questionLabel: question?.question_label ?? '',
    answer: thisAnswer?.answer as Value | null | undefined,
    extradata: thisAnswer?.extradata,
    disabled,
    setAnswer: (answer: Value | null, extradata?: HealthAnswer['extradata']) =>
      setAnswerOf(questionnaire, questionID, { answer, extradata }),
  };
}

/** For an answer that a question gets just by being shown. */
export function useWhenShown(action: () => void) {
  const questionnaire = useContext(QuestionnaireContext);
  const act = useEffectEvent(() => byItself(questionnaire, action));
  useEffect(() => {
    act();
  }, []);
}

export function useHealthFormPatient() {
  const { patientToken } = useContext(QuestionnaireContext);
  const patientDetails = useAppSelector(
    ({ DoctorPatientsList: { data, patients } }) => patients[data[patientToken]?.patient ?? ''],
  );
  const name = usePatientName(patientDetails, 'firstName');
  return {
    patientFirstname: name || 'your baby',
    patientBirthdate: patientDetails?.birthdate ?? null,
    patientDetails,
    usertag: useDoctorFromToken(patientToken).doctor?.usertag,
  };
}
