import { useCallback, useState } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';
import {
  BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS,
  BABYBOOK_SCREEN_VIEW_COUNT_TYPES,
} from '@/modules/healthRecords/constants';

export type CountedScreen = keyof typeof BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS;

const surfaces = Object.keys(BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS) as CountedScreen[];

/** A counter that outlasts restarts. A screen in the background doesn't count. */
export function useScreenViewCount(type: string) {
  const isFocused = useIsFocused();
  const count = useAppSelector((state) => state.BabyBook.screenViewCount[type]?.count ?? 0);
  const [isCountUpdated, setCountUpdated] = useState(false);

  const updateCount = useCallback(
    (amount = 1) => {
      if (!isFocused) return;
      store.dispatch(BabyBook.updateScreenViewCount({ type, count: amount }));
      setCountUpdated(true);
    },
    [isFocused, type],
  );
  return { type, count, updateCount, isCountUpdated };
}

/** Feedback is asked for once: no more after another screen has had its turn. */
export function useScreenViewCountDisabled(asking: string) {
  const disabled = useAppSelector(({ BabyBook: { screenViewCount } }) =>
    surfaces.some((surface) => {
      const type = BABYBOOK_SCREEN_VIEW_COUNT_TYPES[surface];
      return type !== asking && (screenViewCount[type]?.count ?? 0) > BABYBOOK_SCREEN_VIEW_COUNT_TRIGGERS[surface];
    }),
  );
  return { disabled };
}
