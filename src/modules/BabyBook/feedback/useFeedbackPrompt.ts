import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useModalController } from '@/core/modalStack/contexts';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

import { feedbackScoreModal } from './SubmitFeedbackModal';
import { type CountedScreen, useScreenViewCount, useScreenViewCountDisabled } from './viewCounts';

/** For a screen that chooses its own moment to ask for feedback. Only the asking is counted. */
export function useFeedbackPrompt(surface: CountedScreen, source: string) {
  const modals = useModalController();
  const { type, count, updateCount } = useScreenViewCount(BABYBOOK_SCREEN_VIEW_COUNT_TYPES[surface]);
  const { disabled } = useScreenViewCountDisabled(type);
  const isDue = useIsFocused() && count === BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[surface] && !disabled;

  function prompt() {
    modals.push(feedbackScoreModal, { options: { source } });
    updateCount();
  }
  return { isDue, prompt };
}
