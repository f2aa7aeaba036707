import { useRef } from 'react';

import { retryWithTimeout } from '@/core/reading/retry';
import { runInOrder } from '@/core/requests/runInOrder';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { store } from '@/core/store/store';
import { HealthUpdate } from '@/modules/healthRecords/healthUpdateSlice';
import { BabyBookService } from '@/modules/healthRecords/service';

import { changesIn, newIn, questionOf, withChanges } from './changes';
import { fetchNewest } from './openQuestionnaire';
import { forgetUnsaved } from './unsaved';
import { answersOf, keepChanges, sentAnswersOf, useQuestionnaire } from './useHealthForm';
import { type Answers, holdAnswers, isSubmissionEmpty } from './wire';

type Saved = {
  status?: string;
  isEmpty?: boolean;
  /** Nothing was saved: it has been submitted already, perhaps by the other parent. */
  isCompleted?: boolean;
};

/** Gives the way to save the answers. It gives nothing when it fails or is refused. */
export function useHealthFormSubmission() {
  const questionnaire = useQuestionnaire();
  const { responseID, form, version, known, questionIDs } = questionnaire;
  const saves = useRef(0);

  /** The answers with how far the parent has got, which goes with the reason. */
  const withProgress = (answers: Answers, progress: number): Answers => {
    const reason = answers[questionIDs.reason];
    return reason ? { ...answers, [questionIDs.reason]: { ...reason, extradata: { progress } } } : answers;
  };

  async function submit(answers: Answers) {
    const look = async () => {
      const { answers: newest, status } = await fetchNewest(questionnaire);
      return Object.keys(newIn(answers, newest)).length ? undefined : { result: 1, data: { status } };
    };
    const { result, data } = await verifyOnFailure(
      BabyBookService.submitHealthUpdateForm(responseID, { answers }),
      look,
    );
    if (result !== 1) throw new Error('The answers were refused.');
    return data?.status;
  }

  /** Shows what the other parent has answered, unless it was changed here meanwhile. */
  function show(saved: Answers, here: Answers): Answers {
    const changedSince = Object.keys(newIn(sentAnswersOf(questionnaire), here)).map(questionOf);
    // The reason stays, since the pages go by it.
    const { [questionIDs.reason]: _, ...others } = newIn(saved, here);
    const news = Object.fromEntries(Object.entries(others).filter(([id]) => !changedSince.includes(questionOf(id))));
    const answers = { ...answersOf(questionnaire), ...holdAnswers(form, news) };
    if (Object.keys(news).length) store.dispatch(HealthUpdate.setHealthFormAnswers({ responseID, answers }));
    return news;
  }

  return function save(): Promise<Saved | undefined> {
    const progress = store.getState().HealthUpdate.progress[responseID] ?? 0;
    const number = ++saves.current;
    keepChanges(questionnaire);

    async function send(): Promise<Saved | undefined> {
      // A newer save holds all that this one does.
      if (number !== saves.current) return undefined;
      const { answers: newest, isCompleted } = await retryWithTimeout(() => fetchNewest(questionnaire));
      if (isCompleted) {
        forgetUnsaved(responseID);
        return { isCompleted };
      }

      const here = sentAnswersOf(questionnaire);
      const changes = changesIn(here, known);
      const answers = withChanges(newest, here, known);
      known.push({ ...here });
      keepChanges(questionnaire);
      const status = await submit(withProgress(answers, progress));
      known.splice(0, known.length, { ...known[0], ...changes, ...show(answers, here) });
      keepChanges(questionnaire);
      return { status, isEmpty: isSubmissionEmpty(form, version, answers) };
    }
    return runInOrder(responseID, send).catch(() => undefined);
  };
}
