import { store } from '@/core/store/store';
import { HealthUpdateStatuses } from '@/modules/healthRecords/constants';
import type { HealthForm } from '@/modules/healthRecords/healthUpdate/schemas';
import { getStatus } from '@/modules/healthRecords/healthUpdate/status';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { type AgeGroup, AgeGroupIDs, type Version } from '../constants';
import { newIn, withUnsaved } from './changes';
import { forgetUnsaved, unsavedOf } from './unsaved';
import { type Answers, holdAnswers, prepareAnswers, processAnswersForHealthForm, type TextEntry } from './wire';

/** What stays the same while a questionnaire is open. Its answers are in the store. */
export type Questionnaire = {
  responseID: string;
  form: HealthForm;
  version: Version;
  ageGroup: AgeGroup;
  months?: number;
  /** As it was at the opening. */
  status: string;
  /** A completed one is only read. */
  disabled: boolean;
  patientToken: string;
  appointment: { token: string; pqeid?: string };
  /** What stood in the lists that a "No" has emptied, by question: a "Yes" brings it back. */
  putAside: Map<string, TextEntry[]>;
  /** What the server has, as far as this phone knows: `changes.ts` tells more. */
  known: Answers[];
};

const { completed, created, expired } = HealthUpdateStatuses;

type Wanted = { responseid?: string; token?: string };

async function fetchResponse({ responseid, token }: Wanted) {
  if (!responseid) return token ? BabyBookService.getLatestHealthUpdateForm(token) : undefined;
  const { result = 1, data } = await BabyBookService.getHealthUpdateFormByID(responseid);
  return result === 1 ? data : undefined;
}

/** The answers as the server has them now, which the other parent may have changed or submitted. */
export async function fetchNewest({ responseID, form, version }: Questionnaire) {
  const response = await fetchResponse({ responseid: responseID });
  if (!response) throw new Error('The questionnaire was refused.');
  const answers = prepareAnswers(form, version, processAnswersForHealthForm(form, response.answers));
  return { answers, status: response.status, isCompleted: response.status === completed };
}

/** Fetches a response and its form, and puts the answers into the store unless nobody waits for them any more. */
export async function openQuestionnaire(
  wanted: Wanted,
  isWanted: () => boolean,
): Promise<Questionnaire | 'expired' | undefined> {
  const response = await fetchResponse(wanted);
  if (!isWanted()) return;
  if (!response) throw new Error('There is no such questionnaire.');
  if (getStatus(response) === expired) return 'expired';
  const { responseid: responseID, version = 1, months, pqeid, status = created } = response;
  if (version !== 1 && version !== 2) throw new Error('The questionnaire has an unknown version.');

  const ageGroup = Object.values(AgeGroupIDs).find((id) => id === response.agegroup) ?? AgeGroupIDs.infant;
  const asksForDefault = version === 1 && response.agegroup === '';
  const form =
    store.getState().HealthUpdate.form[responseID]?.form ??
    (await BabyBookService.getHealthUpdateForm(version, asksForDefault ? undefined : ageGroup));
  if (!isWanted()) return;

  const newest = processAnswersForHealthForm(form, response.answers);
  const known = prepareAnswers(form, version, newest);
  if (status === completed) forgetUnsaved(responseID);
  const left = newIn(withUnsaved(known, unsavedOf(responseID)), known);
  const answers = { ...newest, ...holdAnswers(form, left) };
  store.dispatch(HealthUpdate.setHealthForm({ responseID, form }));
  store.dispatch(HealthUpdate.setHealthFormResponseID(responseID));
  store.dispatch(HealthUpdate.setHealthFormAnswers({ responseID, answers }));
  return {
    ...{ responseID, form, version, ageGroup, months, status },
    disabled: status === completed,
    patientToken: wanted.token || response.token || '',
    appointment: { token: response.token || wanted.token || '', pqeid },
    putAside: new Map(),
    known: [known],
  };
}
