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
export function useFeedbackPrompt(screen: FeedbackPromptScreen, analyticsSource: string) {
  const modals = useModalController();
  const {
    type,
    count: viewCount,
    updateCount: increaseViewCount,
  } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen]);
  const { disabled: isPromptDisabled } = useScreenViewCountDisabled(type);
  const isFocused = useIsFocused();
  const isDue = isFocused && viewCount === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen] && !isPromptDisabled;

  function showPrompt() {
    modals.push(feedbackScoreModal, { options: { source: analyticsSource } });
    increaseViewCount();
  }
  return { isDue, showPrompt };
}
