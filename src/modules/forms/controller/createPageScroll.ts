import { createRef } from 'react';

import { scrollToField } from '../scrollToField';
import type { InvalidItemsReporting, PositionRef, ScrollRef } from '../types';

const SCROLL_TO_TOP_DELAY_MS = 200;

export function createPageScroll() {
  const scrollRef: ScrollRef = createRef();
  const positionRefs: Record<string, PositionRef> = {};
  let invalidIDs: string[] = [];
  /** The ids of the invalid items in nested forms, by the id of the item that contains the nested form. */
  const nestedInvalidIDs: Record<string, string[]> = {};
  let scrollTimer: ReturnType<typeof setTimeout> | undefined;

  const cancelScroll = () => clearTimeout(scrollTimer);
  const invalidItemsReporting: InvalidItemsReporting = (reportedIDs, ownerID) => {
    if (ownerID) nestedInvalidIDs[ownerID] = reportedIDs;
    else invalidIDs = reportedIDs;
  };

  return {
    scrollRef,
    invalidItemsReporting,
    stop: cancelScroll,
    positionRefCreator(id: string) {
      positionRefs[id] ??= createRef();
      return positionRefs[id];
    },
    toTop() {
      cancelScroll();
      scrollTimer = setTimeout(() => scrollRef.current?.scrollTo({ y: 0, animated: true }), SCROLL_TO_TOP_DELAY_MS);
    },
    toFirstInvalid() {
      cancelScroll();
      // If an invalid item contains a nested form, scroll to the invalid item in that form.
      const allInvalidIDs = invalidIDs.flatMap((id) => [...(nestedInvalidIDs[id] ?? []), id]);
      const invalidFields = allInvalidIDs.map((id) => positionRefs[id]?.current);
      const firstMountedField = invalidFields.find(Boolean);
      scrollToField(firstMountedField, scrollRef.current);
    },
  };
}
