import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type FeedbackPromptScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/**
 * `isDue` is true if the screen should ask for feedback, and `showPrompt` asks for feedback. `showPrompt` also
 * increases the saved count of the screen, so that `isDue` becomes false.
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
