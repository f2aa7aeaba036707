import { useRef } from 'react';

import { store } from '@/core/store/store';
import { BabyBookService } from '@/modules/healthRecords/service';

import { answersOf, useQuestionnaire } from './useHealthForm';
import { isSubmissionEmpty, prepareAnswers } from './wire';

export function useHealthFormSubmission() {
  const questionnaire = useQuestionnaire();
  const { responseID, form, version } = questionnaire;
  const lastSave = useRef<Promise<unknown>>(Promise.resolve());
  const saved = useRef<string>(undefined);
  const prepare = () => {
    const progress = store.getState().HealthUpdate.progress[responseID] ?? 0;
    return prepareAnswers(form, version, answersOf(questionnaire), progress);
  };

  /** Sends the answers as they stand now, after every earlier save. Gives nothing when it fails or is refused. */
  async function save() {
    const answers = prepare();
    const sending = lastSave.current
      .then(() => BabyBookService.submitHealthUpdateForm(responseID, { answers }))
      .catch(() => undefined);
    lastSave.current = sending;
    const reply = await sending;
    if (reply?.result !== 1) return undefined;
    saved.current = JSON.stringify(answers);
    return { status: reply.data?.status, isEmpty: isSubmissionEmpty(form, version, answers) };
  }
  /** Whether the last save that arrived holds the answers as they stand now. */
  const isSaved = () => saved.current === JSON.stringify(prepare());
  return { save, isSaved };
}
