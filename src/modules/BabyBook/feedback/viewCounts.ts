import { useCallback, useState } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

export type FeedbackPromptScreen = keyof typeof BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS;

const promptScreens = Object.keys(BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS) as FeedbackPromptScreen[];

/**
 * Returns a count that is saved on the phone. `updateCount` increases the count, but has no effect while the screen is
 * not focused.
 */
export function useScreenViewCount(type: string) {
  const isFocused = useIsFocused();
  const count = useAppSelector((state) => state.BabyBook.screenViewCount[type]?.count ?? 0);
  const [isCountUpdated, setIsCountUpdated] = useState(false);

  const updateCount = useCallback(
    (increase = 1) => {
      if (!isFocused) return;
      // The store adds `count` to the saved count.
      store.dispatch(BabyBook.updateScreenViewCount({ type, count: increase }));
      setIsCountUpdated(true);
    },
    [isFocused, type],
  );
  return { type, count, updateCount, isCountUpdated };
}

/**
 * Disables the feedback prompt of a screen if another screen has already asked for feedback. The phone saves how often
 * the user has viewed each screen. When this number reaches a fixed value, the trigger, the screen asks for feedback
 * and adds 1 to the number. So a number above the trigger means that the screen has already asked.
 */
export function useScreenViewCountDisabled(currentScreenType: string) {
  const hasOtherScreenAsked = useAppSelector(({ BabyBook: { screenViewCount } }) =>
    promptScreens.some((screen) => {
      const type = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
      const count = screenViewCount[type]?.count ?? 0;
      return type !== currentScreenType && count > BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
    }),
  );
  return { disabled: hasOtherScreenAsked };
}
