import { useEffect, useEffectEvent } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type CountedScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/** Counts the screen's openings, and asks for feedback at the one that is its turn. */
export function useFeedbackPromptOnOpen(surface: CountedScreen, source: string) {
  const modals = useModalController();
  const { type, count, updateCount, isCountUpdated } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[surface]);
  const { disabled } = useScreenViewCountDisabled(type);
  const isDue = isCountUpdated && count === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[surface] && !disabled;
  const raise = useEffectEvent(() => updateCount());

  // Counting draws the screen again, which needn't hold up its first frame.
  useEffect(() => runAfterInteractions(() => raise()), []);

  useEffect(() => {
    if (!isDue) return;
    modals.push(feedbackScoreModal, { options: { source } });
    raise();
  }, [isDue, modals, source]);
}
