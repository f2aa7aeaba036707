import { useState } from 'react';

type ViewableItemsChange = { viewableItems: { index?: number | null }[] };

/**
 * Tracks which rows of a list are visible. Until the list reports the visible rows, the first `initialRowCount` rows
 * count as visible.
 */
export function useVisibleRows({ initialRowCount }: { initialRowCount: number }) {
  const [visibleRange, setVisibleRange] = useState({ firstIndex: 0, lastIndex: initialRowCount - 1 });
  const updateVisibleRange = ({ viewableItems }: ViewableItemsChange) => {
    // While another screen covers the list, no rows are visible. Keep the last range for when the list is shown again.
    if (!viewableItems.length) return;
    setVisibleRange({ firstIndex: viewableItems[0]?.index ?? 0, lastIndex: viewableItems.at(-1)?.index ?? 0 });
  };
  // `FlatList` throws an error if this callback changes, so keep the function from the first render.
  const [onViewableItemsChanged] = useState(() => updateVisibleRange);
  const isVisible = (index: number) => index >= visibleRange.firstIndex && index <= visibleRange.lastIndex;
  return { isVisible, onViewableItemsChanged };
}
