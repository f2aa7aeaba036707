/*
 * Turns reference lists into flat rows that a screen can render one after another. `dataCreator`
 * puts the fixed rows first, then a header and the content of each filled list, and hands the
 * expanded list to `individualDataCreator`, which cuts its items into grid rows. The grid needs a
 * column count of at least two, which is the minimum that `getGridLayout` returns.
 */
import { calculateMaxColumns } from '@/components/layout/tileWidths';

import type { ReferenceItem } from '../types';
import { type DirectoryListId, DirectoryPages, homeListIds } from './DirectoryPages';

export type ListRow = { id: string; listId: DirectoryListId; textOnly: boolean; items: ReferenceItem[] };

export type GridRow = ListRow & { type: 'hasImageItems' | 'textOnlyItems' };

export type ScreenRow =
  | GridRow
  | (ListRow & { type: 'horizontalItems' })
  | { type: 'sectionHeader'; id: string; listId: DirectoryListId; isBelowExpandedSection: boolean }
  | { type: 'searchButton' | 'divider' | 'cardsCarousel'; id: string };

const horizontalPadding = 20;
const tileGap = 10;
/**
 * A row without pictures takes `columnCount - 1` items. With one column it would take none, and
 * the loop in `individualDataCreator` would never end.
 */
const minColumnCount = 2;

export const getVXGridItemURI = ({ image }: { image?: string }) => (image ? { uri: image } : undefined);

/** Calculates how many square tiles fit side by side, and their size. */
export function getGridLayout(screenWidth: number) {
  const gridWidth = screenWidth - 2 * horizontalPadding;
  const columnCount = Math.max(minColumnCount, calculateMaxColumns(gridWidth).maxColumns);
  // Gaps lie only between tiles. For a screen width of 360 and two columns, the grid is 320 wide
  // and a tile is (320 - 10) / 2 = 155.
  const totalGap = (columnCount - 1) * tileGap;
  return { columnCount, tileSize: (gridWidth - totalGap) / columnCount };
}

/** Splits items into the rows of a grid. A row without pictures has one tile less, because its tiles are wider. */
export function individualDataCreator(
  listId: DirectoryListId,
  referenceItems: ReferenceItem[],
  columnCount: number,
): GridRow[] {
  const { textOnly } = DirectoryPages[listId];
  const rows: GridRow[] = [];
  let nextIndex = 0;
  while (nextIndex < referenceItems.length) {
    const nextItems = referenceItems.slice(nextIndex, nextIndex + columnCount);
    const hasPictures = !textOnly && nextItems.some(({ image }) => image);
    const rowItems = hasPictures ? nextItems : nextItems.slice(0, columnCount - 1);
    const type = hasPictures ? 'hasImageItems' : 'textOnlyItems';
    rows.push({ type, id: `${listId}__${rows.length}`, listId, textOnly, items: rowItems });
    // Advances by the items actually taken, so an item cut from a row without pictures starts the
    // next row.
    nextIndex += rowItems.length;
  }
  return rows;
}

const firstRows: ScreenRow[] = [
  { type: 'searchButton', id: 'search' },
  { type: 'divider', id: 'aboveCards' },
  { type: 'cardsCarousel', id: 'cards' },
  { type: 'divider', id: 'belowCards' },
];

/** Creates the rows of the directory's home screen. */
export function dataCreator(
  referenceLists: Partial<Record<DirectoryListId, ReferenceItem[]>>,
  columnCount: number,
  expandedListId?: DirectoryListId,
): ScreenRow[] {
  const filledListIds = homeListIds.filter((listId) => referenceLists[listId]?.length);
  const sectionRows = filledListIds.flatMap((listId, index): ScreenRow[] => {
    const items = referenceLists[listId] ?? [];
    // Without `index > 0`, the first section would compare `undefined` with a missing
    // `expandedListId` and count as below an expanded one.
    const isBelowExpandedSection = index > 0 && filledListIds[index - 1] === expandedListId;
    const header = { type: 'sectionHeader', id: `data-${listId}`, listId, isBelowExpandedSection } as const;
    if (listId === expandedListId) return [header, ...individualDataCreator(listId, items, columnCount)];
    const { textOnly } = DirectoryPages[listId];
    return [header, { type: 'horizontalItems', id: `${listId}_all`, listId, textOnly, items }];
  });
  return [...firstRows, ...sectionRows];
}
