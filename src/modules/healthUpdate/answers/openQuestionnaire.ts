import { store } from '@/core/store/store';
import { HealthUpdateStatuses } from '@/modules/healthRecords/constants';
import type { HealthForm } from '@/modules/healthRecords/healthUpdate/schemas';
import { getStatus } from '@/modules/healthRecords/healthUpdate/status';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { type AgeGroup, AgeGroupIDs, type FormVersion } from '../constants';
import {
  type AnswersById,
  processAnswersForHealthForm,
  type TextEntry,
  toApiAnswers,
  toStoredAnswers,
} from './answerFormats';
import { deleteAnswersBackup, getAnswersBackup } from './answersBackup';
import { getChangedAnswers, mergeBackup } from './mergeAnswers';

/** The open questionnaire without its answers. `getStoredAnswers` returns the answers. */
export type Questionnaire = {
  responseID: string;
  form: HealthForm;
  version: FormVersion;
  ageGroup: AgeGroup;
  /** The child's age. */
  months?: number;
  initialStatus: string;
  /** True if the questionnaire is completed. */
  disabled: boolean;
  /** The token of the baby's patient record. */
  patientToken: string;
  /** For finding the appointment. `patientToken` can be a different token, which comes from the route params. */
  appointment: { token: string; pqeid?: string };
  /** The list entries that the answer "No" has cleared, by question id. Selecting "Yes" again restores them. */
  clearedEntries: Map<string, TextEntry[]>;
  /** See `AnswersBackup`. This list is changed in place. */
  lastKnownRemoteAnswers: AnswersById[];
};

const { completed, created, expired } = HealthUpdateStatuses;

/** Without `responseid`, the baby's latest questionnaire is fetched, which needs the `token`. */
type QuestionnaireIds = { responseid?: string; token?: string };

/** Returns `undefined` if the back end refuses the request. */
async function fetchQuestionnaire({ responseid, token }: QuestionnaireIds) {
  if (!responseid) return token ? BabyBookService.getLatestHealthUpdateForm(token) : undefined;
  // `result` is optional in a successful response, so a missing `result` counts as success (1).
  const { result = 1, data } = await BabyBookService.getHealthUpdateFormByID(responseid);
  return result === 1 ? data : undefined;
}

/** Fetches the current answers, because the baby's other parent may have changed or submitted them. */
export async function fetchRemoteAnswers({ responseID, form, version }: Questionnaire) {
  const fetchedQuestionnaire = await fetchQuestionnaire({ responseid: responseID });
  // `fetchQuestionnaire` returns `undefined` if the back end refuses the request.
  if (!fetchedQuestionnaire) throw new Error('The questionnaire was refused.');
  // Converting the answers to the store's format and back normalizes them for the comparison with local answers.
  const answersInStoreFormat = processAnswersForHealthForm(form, fetchedQuestionnaire.answers);
  return {
    remoteAnswers: toApiAnswers(form, version, answersInStoreFormat),
    status: fetchedQuestionnaire.status,
    isCompleted: fetchedQuestionnaire.status === completed,
  };
}

/** Returns `undefined` if the screen was closed before the data arrived. */
export async function openQuestionnaire(
  routeParams: QuestionnaireIds,
  isScreenOpen: () => boolean,
): Promise<Questionnaire | 'expired' | undefined> {
  const fetchedQuestionnaire = await fetchQuestionnaire(routeParams);
  if (!isScreenOpen()) return;
  if (!fetchedQuestionnaire) throw new Error('There is no such questionnaire.');
  if (getStatus(fetchedQuestionnaire) === expired) return 'expired';
  const { responseid: responseID, version = 1, months, pqeid: appointmentID, status = created } = fetchedQuestionnaire;
  if (version !== 1 && version !== 2) throw new Error('The questionnaire has an unknown version.');

  const ageGroup = Object.values(AgeGroupIDs).find((id) => id === fetchedQuestionnaire.agegroup) ?? AgeGroupIDs.infant;
  const needsDefaultForm = version === 1 && fetchedQuestionnaire.agegroup === '';
  const requestedAgeGroup = needsDefaultForm ? undefined : ageGroup;
  // The store only keeps the form until the app is closed.
  const previouslyFetchedForm = store.getState().HealthUpdate.form[responseID]?.form;
  const form = previouslyFetchedForm ?? (await BabyBookService.getHealthUpdateForm(version, requestedAgeGroup));
  if (!isScreenOpen()) return;

  const fetchedAnswers = processAnswersForHealthForm(form, fetchedQuestionnaire.answers);
  const remoteAnswers = toApiAnswers(form, version, fetchedAnswers);
  // A completed questionnaire can't be changed, so don't restore unsaved answers.
  if (status === completed) deleteAnswersBackup(responseID);
  const mergedAnswers = mergeBackup(remoteAnswers, getAnswersBackup(responseID));
  const restoredAnswers = getChangedAnswers(mergedAnswers, remoteAnswers);
  const answers = { ...fetchedAnswers, ...toStoredAnswers(form, restoredAnswers) };
  store.dispatch(HealthUpdate.setHealthForm({ responseID, form }));
  store.dispatch(HealthUpdate.setHealthFormResponseID(responseID));
  store.dispatch(HealthUpdate.setHealthFormAnswers({ responseID, answers }));
  return {
    responseID,
    form,
    version,
    ageGroup,
    months,
    initialStatus: status,
    disabled: status === completed,
    patientToken: routeParams.token || fetchedQuestionnaire.token || '',
    appointment: { token: fetchedQuestionnaire.token || routeParams.token || '', pqeid: appointmentID },
    clearedEntries: new Map(),
    lastKnownRemoteAnswers: [remoteAnswers],
  };
}
