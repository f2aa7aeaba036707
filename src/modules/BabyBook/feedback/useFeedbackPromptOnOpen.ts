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
export function useFeedbackPromptOnOpen(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  const {
    type,
    count: viewCount,
    updateCount,
    isCountUpdated,
  } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(type);
  const isPromptDue = isCountUpdated && viewCount === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen] && !isPromptDisabled;
  const increaseViewCount = useEffectEvent(() => updateCount());

  // A new count renders the screen again, so wait until the opening animation has finished.
  useEffect(() => runAfterInteractions(() => increaseViewCount()), []);

  useEffect(() => {
    if (!isPromptDue) return;
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    // Increase the count above the trigger, so that the prompt isn't shown again.
    increaseViewCount();
  }, [isPromptDue, modals, analyticsSource]);
}
