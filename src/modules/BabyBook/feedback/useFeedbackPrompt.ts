import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';
import { BABYBOOK_SCREEN_VIEW_COUNT_TYPES } from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/** Lets a screen of the baby book ask for feedback once. The screen calls `showPrompt` when `isDue` is true. */
export function useFeedbackPrompt(screen: 'MILESTONE' | 'CONSULTATION_SUMMARY', analyticsSource: string) {
  const modals = useModalController();
  const counterName = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
  // Here, the saved count is the number of prompts, not the number of screen views.
  const { count: promptCount, updateCount: increasePromptCount } = useScreenViewCount(counterName);
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(counterName);
  const isFocused = useIsFocused();
  const isDue = isFocused && promptCount === 0 && !isPromptDisabled;

  function showPrompt() {
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    increasePromptCount();
  }
  return { isDue, showPrompt };
}
