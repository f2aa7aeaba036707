import { useRef } from 'react';

import { store } from '@/core/store/store';
import { BabyBookService } from '@/modules/healthRecords/service';

import { answersOf, useQuestionnaire } from './useHealthForm';
import { isSubmissionEmpty, prepareAnswers } from './wire';

export function useHealthFormSubmission() {
  const questionnaire = useQuestionnaire();
  const { responseID, form, version } = questionnaire;
  const lastSave = useRef<Promise<unknown>>(Promise.resolve());

  /** Sends the answers as they stand now, after every earlier save. Gives nothing when it fails or is refused. */
  async function save() {
    const progress = store.getState().HealthUpdate.progress[responseID] ?? 0;
    const answers = prepareAnswers(form, version, answersOf(questionnaire), progress);
    const sending = lastSave.current
      .then(() => BabyBookService.submitHealthUpdateForm(responseID, { answers }))
      .catch(() => undefined);
    lastSave.current = sending;
    const reply = await sending;
    if (reply?.result === 1) return { status: reply.data?.status, isEmpty: isSubmissionEmpty(form, version, answers) };
    return undefined;
  }
  return save;
}
