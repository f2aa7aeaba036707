/** A medicine that is ordered by its name; `quantity` is as it was typed. */
export type OtherItem = { item: string; quantity: string };

export const clearItem = (text?: string): string => String(text ?? '').trim();

export const emptyItem: OtherItem = { item: '', quantity: '' };

export const isComplete = ({ item, quantity }: OtherItem): boolean => !!item && !!quantity;
export const isHalfFilled = ({ item, quantity }: OtherItem): boolean => !item !== !quantity;

/** The lines that a link names, pairwise; else one to fill in. */
export function createInitialItems(names: string | string[] = [], quantities: string | string[] = []): OtherItem[] {
  const amounts = [quantities].flat();
  const lines = [names].flat().map((name, place) => ({ item: clearItem(name), quantity: clearItem(amounts[place]) }));
  return lines.length ? lines : [emptyItem];
}
