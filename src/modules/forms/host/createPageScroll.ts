import { createRef } from 'react';

import { goToField } from '../goToField';
import type { InvalidItemsReporting, PositionRef, ScrollRef } from '../types';

const TOP_PAUSE = 200;

/** Knows where the items of a page stand and which are wrong, and brings them into sight. */
export function createPageScroll() {
  const scrollRef: ScrollRef = createRef();
  const positions: Record<string, PositionRef> = {};
  let invalid: string[] = [];
  /** Of the forms within items, by the item's id. */
  const invalidWithin: Record<string, string[]> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;

  const stop = () => clearTimeout(timer);
  const invalidItemsReporting: InvalidItemsReporting = (ids, ownerID) => {
    if (ownerID) invalidWithin[ownerID] = ids;
    else invalid = ids;
  };

  return {
    scrollRef,
    invalidItemsReporting,
    stop,
    positionRefCreator(id: string) {
      positions[id] ??= createRef();
      return positions[id];
    },
    toTop() {
      stop();
      timer = setTimeout(() => scrollRef.current?.scrollTo({ y: 0, animated: true }), TOP_PAUSE);
    },
    toFirstInvalid() {
      stop();
      const ids = invalid.flatMap((id) => [...(invalidWithin[id] ?? []), id]);
      goToField(ids.map((id) => positions[id]?.current).find(Boolean), scrollRef.current);
    },
  };
}
