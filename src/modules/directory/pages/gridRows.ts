import { calculateMaxColumns } from '@/components/layout/tileWidths';

import type { ReferenceItem } from '../types';
import { DirectoryPages, homeSections, type PageIndex } from './DirectoryPages';

type Items = { id: string; dataID: PageIndex; textOnly: boolean; data: ReferenceItem[] };

export type GridRow = Items & { type: 'hasImageItems' | 'textOnlyItems' };

export type ScreenRow =
  | GridRow
  | (Items & { type: 'horizontalItems' })
  | { type: 'sectionHeader'; id: string; dataID: PageIndex; isPrevBeingViewed: boolean }
  | { type: 'searchButton' | 'divider' | 'cardsCarousel'; id: string };

export const getVXGridItemURI = ({ image }: { image?: string }) => (image ? { uri: image } : undefined);

/** The grid of a page of this width: never fewer than two columns. */
export function gridFor(width: number) {
  const [room, gap] = [width - 40, 10];
  const columns = Math.max(2, calculateMaxColumns(room).maxColumns);
  return { columns, side: (room - (columns - 1) * gap) / columns };
}

/** Cuts a list into rows. Tiles without pictures are wider, so their rows hold one fewer. */
export function individualDataCreator(dataID: PageIndex, list: ReferenceItem[], columns: number): GridRow[] {
  const { textOnly } = DirectoryPages[dataID];
  const rows: GridRow[] = [];
  for (let start = 0; start < list.length; ) {
    const next = list.slice(start, start + columns);
    const hasImage = !textOnly && next.some(({ image }) => image);
    const data = hasImage ? next : next.slice(0, columns - 1);
    const type = hasImage ? 'hasImageItems' : 'textOnlyItems';
    rows.push({ type, id: `${dataID}__${rows.length}`, dataID, textOnly, data });
    start += data.length;
  }
  return rows;
}

const opening: ScreenRow[] = [
  { type: 'searchButton', id: 'search' },
  { type: 'divider', id: 'aboveCards' },
  { type: 'cardsCarousel', id: 'cards' },
  { type: 'divider', id: 'belowCards' },
];

/** The rows of the directory's home, with one section spread out as a grid, or none. */
export function dataCreator(
  lists: Partial<Record<PageIndex, ReferenceItem[]>>,
  columns: number,
  viewingID?: PageIndex,
): ScreenRow[] {
  const sections = homeSections.filter((dataID) => lists[dataID]?.length);
  const rows = sections.flatMap((dataID, place): ScreenRow[] => {
    const data = lists[dataID] ?? [];
    const isPrevBeingViewed = place > 0 && sections[place - 1] === viewingID;
    const header = { type: 'sectionHeader', id: `data-${dataID}`, dataID, isPrevBeingViewed } as const;
    if (dataID === viewingID) return [header, ...individualDataCreator(dataID, data, columns)];
    const { textOnly } = DirectoryPages[dataID];
    return [header, { type: 'horizontalItems', id: `${dataID}_all`, dataID, textOnly, data }];
  });
  return [...opening, ...rows];
}
