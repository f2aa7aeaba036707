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

/** Returns a counter that is saved on the phone. `updateCount` has no effect while the screen isn't focused. */
export function useScreenViewCount(counterName: string) {
  const isFocused = useIsFocused();
  const count = useAppSelector((state) => state.BabyBook.screenViewCount[counterName]?.count ?? 0);
  const [isCountUpdated, setIsCountUpdated] = useState(false);

  const updateCount = useCallback(
    (increase = 1) => {
      if (!isFocused) return;
      // The store adds `count` to the saved count.
      store.dispatch(BabyBook.updateScreenViewCount({ type: counterName, count: increase }));
      setIsCountUpdated(true);
    },
    [isFocused, counterName],
  );
  return { type: counterName, count, updateCount, isCountUpdated };
}

/** Returns whether another screen has already asked for feedback. */
export function useScreenViewCountDisabled(currentCounterName: string) {
  const hasOtherScreenAsked = useAppSelector(({ BabyBook: { screenViewCount } }) =>
    promptScreens.some((screen) => {
      const counterName = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[screen];
      const isOtherScreen = counterName !== currentCounterName;
      const count = screenViewCount[counterName]?.count ?? 0;
      // A screen asks for feedback when its count reaches `countAtPrompt`, and then increases the count once more.
      const countAtPrompt = BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[screen];
      const hasAsked = count > countAtPrompt;
      return isOtherScreen && hasAsked;
    }),
  );
  return { disabled: hasOtherScreenAsked };
}
