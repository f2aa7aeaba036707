import { calculateHorizontalTileWidth, calculateMaxColumns } from './tileWidths';

it.each([
  [320, 120, 3, 2, 135],
  [360, 120, 3, 2, 155],
  [375, 132.5, 3, 2, 162.5],
  [393, 145, 3, 2, 171.5],
  // No tile width leaves a remainder within the preferred range. The largest remainder wins.
  [428, 132.5, 3, 2, 189],
  [768, 145, 5, 5, 137.6],
])('sizes tiles for a screen that is %i points wide', (width, tileWidth, tileCount, maxColumns, columnTileWidth) => {
  expect(calculateHorizontalTileWidth(width - 20)).toMatchObject({ tileWidth, tileCount });
  expect(calculateMaxColumns(width - 40)).toEqual({ maxColumns, columnTileWidth });
});
