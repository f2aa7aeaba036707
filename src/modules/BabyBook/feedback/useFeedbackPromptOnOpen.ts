import { useEffect, useEffectEvent } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/** Asks for feedback about the baby book when the screen has been opened a certain number of times. */
export function useFeedbackPromptOnOpen(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  const counterName = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
  const { count: viewCount, updateCount, isCountUpdated: isCurrentViewCounted } = useScreenViewCount(counterName);
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(counterName);
  const countAtPrompt = BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
  const isPromptDue = isCurrentViewCounted && viewCount === countAtPrompt && !isPromptDisabled;
  const increaseCount = useEffectEvent(() => updateCount());

  // Count this view. The new count renders the screen again, so wait for the end of the opening animation.
  useEffect(() => runAfterInteractions(() => increaseCount()), []);

  useEffect(() => {
    if (!isPromptDue) return;
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    // A count above `countAtPrompt` tells this screen and all others not to ask again.
    increaseCount();
  }, [isPromptDue, modals, analyticsSource]);
}
