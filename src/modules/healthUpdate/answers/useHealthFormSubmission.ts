import { useRef } from 'react';

import { patiently } from '@/core/reading/untilItComes';
import { inTurn } from '@/core/requests/inTurn';
import { store } from '@/core/store/store';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { withChanges } from './changes';
import { fetchAnswers } from './openQuestionnaire';
import { answersOf, useQuestionnaire } from './useHealthForm';
import { type Answers, isSubmissionEmpty, prepareAnswers } from './wire';

/** Gives the way to save the answers as they stand at the call. It gives nothing when it fails or is refused. */
export function useHealthFormSubmission() {
  const questionnaire = useQuestionnaire();
  const { responseID, form, version, changed, questionIDs } = questionnaire;
  const saves = useRef(0);

  /** What was sent is no change any more. What the other parent has answered shows. */
  function noteArrival(here: Answers, saved: Answers, isNews: (questionID: string) => boolean) {
    const now = answersOf(questionnaire);
    for (const [id, answer] of Object.entries(here)) {
      if (now[id] === answer) changed.delete(id);
      else if (changed.has(id)) changed.set(id, [answer]);
    }
    // The reason stays, since the pages go by it.
    const news = Object.entries(saved).filter(
      ([id]) => id !== questionIDs.reason && now[id] === here[id] && isNews(id),
    );
    const answers = { ...now, ...Object.fromEntries(news) };
    if (news.length) store.dispatch(HealthUpdate.setHealthFormAnswers({ responseID, answers }));
  }

  return function save() {
    const here = answersOf(questionnaire);
    const changes = new Map(changed);
    const progress = store.getState().HealthUpdate.progress[responseID] ?? 0;
    const prepare = (answers: Answers) => prepareAnswers(form, version, answers, progress);
    const number = ++saves.current;

    async function send() {
      // A newer save holds all that this one does.
      if (number !== saves.current) return undefined;
      const newest = await patiently(() => fetchAnswers(questionnaire));
      const saved = withChanges(newest, here, changes);
      for (const [id, earlier] of changes) earlier.push(here[id] ?? {});
      const [answers, own] = [prepare(saved), prepare(here)];
      const { result, data } = await BabyBookService.submitHealthUpdateForm(responseID, { answers });
      if (result !== 1) return undefined;
      noteArrival(here, saved, (id) => JSON.stringify(answers[id]) !== JSON.stringify(own[id]));
      return { status: data?.status, isEmpty: isSubmissionEmpty(form, version, answers) };
    }
    return inTurn(responseID, send).catch(() => undefined);
  };
}
