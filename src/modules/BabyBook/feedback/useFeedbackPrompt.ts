import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/**
 * Lets a screen ask for feedback once, at a time that the screen chooses. `isDue` is true if the parent hasn't been
 * asked yet. `showPrompt` asks, and saves on the phone that the screen has asked.
 */
export function useFeedbackPrompt(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  // For a screen that uses this hook, the saved count is how often the screen has asked for feedback.
  const {
    type: counterName,
    count: promptCount,
    updateCount: increasePromptCount,
  } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled: hasOtherScreenAsked } = useScreenViewCountDisabled(counterName);
  const isFocused = useIsFocused();
  // The trigger of these screens is 0, so they only ask the first time.
  const hasNeverAsked = promptCount === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
  const isDue = isFocused && hasNeverAsked && !hasOtherScreenAsked;

  function showPrompt() {
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    increasePromptCount();
  }
  return { isDue, showPrompt };
}
