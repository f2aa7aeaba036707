/**
 * Sizes tiles for a row that scrolls sideways, so that the last one in sight is cut: that shows that there are more.
 * The cut part should take a share of the width within `cutRange`, in percent.
 */
export function calculateHorizontalTileWidth(
  width = 0,
  tileWidths = [120, 132.5, 145],
  gap = 10,
  [least, most] = [13.333, 23.53] as const,
) {
  const sizes = tileWidths.map((tileWidth) => {
    const step = tileWidth + gap;
    const remainderPercentage = ((width % step) / width) * 100;
    return { tileWidth, tileCount: Math.floor(width / step) + 1, remainderPercentage };
  });
  const fitting = sizes.filter(({ remainderPercentage: cut }) => cut >= least && cut <= most);
  return (fitting.length ? fitting : sizes).reduce((best, size) =>
    size.remainderPercentage > best.remainderPercentage ? size : best,
  );
}

/** The most columns that a grid has room for, and how wide its tiles then are. */
export function calculateMaxColumns(width: number, tileWidths = [135, 145, 155], gap = 10) {
  const columnsOf = (tileWidth: number) => Math.floor((width - (Math.floor(width / tileWidth) - 1) * gap) / tileWidth);
  const maxColumns = Math.max(0, ...tileWidths.map(columnsOf));
  return { maxColumns, columnTileWidth: (width - (maxColumns - 1) * gap) / maxColumns };
}
