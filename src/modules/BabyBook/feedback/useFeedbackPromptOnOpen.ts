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
  const {
    type: counterName,
    count: viewCount,
    updateCount,
    isCountUpdated: isCurrentViewCounted,
  } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled: hasOtherScreenAsked } = useScreenViewCountDisabled(counterName);
  const viewsBeforePrompt = BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
  const isPromptDue = isCurrentViewCounted && viewCount === viewsBeforePrompt && !hasOtherScreenAsked;
  const increaseViewCount = useEffectEvent(() => updateCount());

  // A new count renders the screen again, so wait until the opening animation has finished.
  useEffect(() => runAfterInteractions(() => increaseViewCount()), []);

  useEffect(() => {
    if (!isPromptDue) return;
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    // Increase the count above `viewsBeforePrompt`, so that the prompt isn't shown again.
    increaseViewCount();
  }, [isPromptDue, modals, analyticsSource]);
}
