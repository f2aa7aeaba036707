import { useEffect, useEffectEvent } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/** Counts how often the screen has been opened. When the count reaches a fixed number of views, asks for feedback. */
export function useFeedbackPromptOnOpen(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  const counterName = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
  const { count: viewCount, updateCount, isCountUpdated: isCurrentViewCounted } = useScreenViewCount(counterName);
  // The prompt is disabled if another screen has already asked for feedback.
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(counterName);
  const viewsBeforePrompt = BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
  const isPromptDue = isCurrentViewCounted && viewCount === viewsBeforePrompt && !isPromptDisabled;
  const increaseViewCount = useEffectEvent(() => updateCount());

  // Count the current view after the opening animation, because the new count renders the screen again.
  useEffect(() => runAfterInteractions(() => increaseViewCount()), []);

  useEffect(() => {
    if (!isPromptDue) return;
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    // Increase the count once more, so that it exceeds `viewsBeforePrompt` and the prompt isn't shown again.
    increaseViewCount();
  }, [isPromptDue, modals, analyticsSource]);
}
