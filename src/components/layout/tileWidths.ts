/**
 * Chooses the width of the tiles in a row that scrolls sideways. The row should cut off its last visible tile, to show
 * that there are more tiles. `remainderRange` is the preferred width of that tile's visible part, in percent of the
 * row's width.
 */
export function calculateHorizontalTileWidth(
  width = 0,
  tileWidths = [120, 132.5, 145],
  gap = 10,
  remainderRange = [13.333, 23.53] as const,
) {
  const candidates = tileWidths.map((tileWidth) => {
    const tileWithGap = tileWidth + gap;
    const remainderPercentage = ((width % tileWithGap) / width) * 100;
    const completeTileCount = Math.floor(width / tileWithGap);
    return { tileWidth, tileCount: completeTileCount + 1, remainderPercentage };
  });
  const [minRemainder, maxRemainder] = remainderRange;
  const preferredCandidates = candidates.filter(
    ({ remainderPercentage }) => remainderPercentage >= minRemainder && remainderPercentage <= maxRemainder,
  );
  const finalCandidates = preferredCandidates.length ? preferredCandidates : candidates;
  return finalCandidates.reduce((best, candidate) =>
    candidate.remainderPercentage > best.remainderPercentage ? candidate : best,
  );
}

/**
 * Returns the highest number of columns that any of the `tileWidths` allows, and how wide the tiles must be to fill the
 * grid.
 */
export function calculateMaxColumns(width: number, tileWidths = [135, 145, 155], gap = 10) {
  const columnCounts = tileWidths.map((tileWidth) => {
    const columnsWithoutGaps = Math.floor(width / tileWidth);
    // The gaps between these columns also need space, so count again in the remaining width.
    const totalGapWidth = (columnsWithoutGaps - 1) * gap;
    return Math.floor((width - totalGapWidth) / tileWidth);
  });
  const maxColumns = Math.max(0, ...columnCounts);
  return { maxColumns, columnTileWidth: (width - (maxColumns - 1) * gap) / maxColumns };
}
