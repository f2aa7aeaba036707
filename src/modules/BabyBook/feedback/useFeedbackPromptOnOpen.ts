import { useEffect, useEffectEvent } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/**
 * Counts how often the screen has been opened. When the count reaches a fixed value (the trigger), asks for feedback.
 */
export function useFeedbackPromptOnOpen(screen: FeedbackPromptScreen, source: string) {
  const modals = useModalController();
  const { type, count, updateCount, isCountUpdated } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled } = useScreenViewCountDisabled(type);
  const isDue = isCountUpdated && count === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen] && !disabled;
  const increaseCount = useEffectEvent(() => updateCount());

  // A new count renders the screen again, so wait until the opening animation has finished.
  useEffect(() => runAfterInteractions(() => increaseCount()), []);

  useEffect(() => {
    if (!isDue) return;
    modals.push(feedbackScoreModal, { options: { source } });
    // Increase the count above the trigger, so that the prompt isn't shown again.
    increaseCount();
  }, [isDue, modals, source]);
}
