import { useEffect, useEffectEvent } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/** Counts how often the screen has been opened. When the count reaches `countBeforePrompt`, asks for feedback. */
export function useFeedbackPromptOnOpen(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  const counterName = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
  const { count: viewCount, updateCount, isCountUpdated: isCurrentViewCounted } = useScreenViewCount(counterName);
  // The prompt is disabled if another screen has already asked for feedback.
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(counterName);
  const countBeforePrompt = BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
  const isPromptDue = isCurrentViewCounted && viewCount === countBeforePrompt && !isPromptDisabled;
  const increaseViewCount = useEffectEvent(() => updateCount());

  // Count the current view after the opening animation, because the new count renders the screen again.
  useEffect(() => runAfterInteractions(() => increaseViewCount()), []);

  useEffect(() => {
    if (!isPromptDue) return;
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    // A count above `countBeforePrompt` means that the screen has already asked.
    increaseViewCount();
  }, [isPromptDue, modals, analyticsSource]);
}
