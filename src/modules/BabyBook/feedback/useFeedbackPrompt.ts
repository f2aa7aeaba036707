import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/**
 * Asks for feedback when the screen calls `showPrompt`. This function also increases the saved count of the screen, so
 * `isDue` is false from then on.
 */
export function useFeedbackPrompt(screen: FeedbackPromptScreen, source: string) {
  const modals = useModalController();
  const { type, count, updateCount } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled } = useScreenViewCountDisabled(type);
  const isFocused = useIsFocused();
  const isDue = isFocused && count === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen] && !disabled;

  function showPrompt() {
    modals.push(feedbackScoreModal, { options: { source } });
    updateCount();
  }
  return { isDue, showPrompt };
}
