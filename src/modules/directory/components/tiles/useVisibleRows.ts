import { useState } from 'react';

type Report = { viewableItems: { index?: number | null }[] };

/** Which rows of a list are on the screen. Until the list has told, those that a screen has room for. */
export function useVisibleRows(atFirst: number) {
  const [[first, last], setRange] = useState<[number, number]>([0, atFirst - 1]);
  const [onViewableItemsChanged] = useState(() => ({ viewableItems }: Report) => {
    // A list that is covered reports none, and comes back as it was.
    if (viewableItems.length) setRange([viewableItems[0]?.index ?? 0, viewableItems.at(-1)?.index ?? 0]);
  });
  return { isVisible: (index: number) => index >= first && index <= last, onViewableItemsChanged };
}
