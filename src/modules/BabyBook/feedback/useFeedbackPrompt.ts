import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';
import { BABYBOOK_SCREEN_VIEW_COUNT_TYPES } from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/**
 * Lets a screen ask for feedback once, at a time that the screen chooses. `isDue` is true if the user hasn't been asked
 * yet. `showPrompt` opens the prompt, and saves that the screen has asked.
 */
export function useFeedbackPrompt(screen: 'MILESTONE' | 'CONSULTATION_SUMMARY', analyticsSource: string) {
  const modals = useModalController();
  const counterName = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
  // These screens count how often they have asked for feedback, not how often they were opened.
  const { count: promptCount, updateCount: increasePromptCount } = useScreenViewCount(counterName);
  // The prompt is disabled if another screen has already asked for feedback.
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(counterName);
  const isFocused = useIsFocused();
  const isDue = isFocused && promptCount === 0 && !isPromptDisabled;

  function showPrompt() {
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    increasePromptCount();
  }
  return { isDue, showPrompt };
}
