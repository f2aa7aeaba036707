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
 * asked yet. `showPrompt` opens the prompt, and saves that the screen has asked.
 */
export function useFeedbackPrompt(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  // A screen that uses this hook counts how often it has asked for feedback, not how often it was opened.
  const {
    type: counterName,
    count: promptCount,
    updateCount: increasePromptCount,
  } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled: hasOtherScreenAsked } = useScreenViewCountDisabled(counterName);
  const isFocused = useIsFocused();
  // For a screen that uses this hook, the trigger is 0, so the screen only asks once.
  const hasNeverAsked = promptCount === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
  const isDue = isFocused && hasNeverAsked && !hasOtherScreenAsked;

  function showPrompt() {
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    increasePromptCount();
  }
  return { isDue, showPrompt };
}
