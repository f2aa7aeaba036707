/** The index that each row should have in the DOM. */
const correctIndexes = new WeakMap<Element, number>();
const unsortedLists = new Set<Element>();

/**
 * Sets the index of a row. Lists reuse elements, so the order in the DOM can differ from the order on the screen.
 * Screen readers and the Tab key follow the DOM, so the elements are sorted once all rows have their new index.
 */
export function setRowOrder(row: unknown, index: number): void {
  if (!(row instanceof HTMLElement) || !row.parentElement) return;
  correctIndexes.set(row, index);
  if (!unsortedLists.size) queueMicrotask(sortLists);
  unsortedLists.add(row.parentElement);
}

function sortLists() {
  for (const list of unsortedLists) sortRows(list);
  unsortedLists.clear();
}

/** Elements without an index come first. */
const getCorrectIndex = (row?: Element) => (row && correctIndexes.get(row)) ?? -1;

/** Moves as few rows as possible, because a moved row loses the focus and the position of the screen reader. */
function sortRows(list: Element) {
  const rows = [...list.children];
  // The rows in the right order. The loop inserts the other rows into this array and into the DOM.
  const sortedRows = findRowsToKeep(rows);
  for (const row of rows) {
    if (sortedRows.includes(row)) continue;
    const nextRow = sortedRows.find((sortedRow) => getCorrectIndex(sortedRow) > getCorrectIndex(row));
    list.insertBefore(row, nextRow ?? null);
    const newIndex = nextRow ? sortedRows.indexOf(nextRow) : sortedRows.length;
    sortedRows.splice(newIndex, 0, row);
  }
}

/**
 * Returns as many rows as possible that are already in the right order. This is the longest increasing subsequence: for
 * the row indexes 1, 5, 2, 3, the rows 1, 2 and 3.
 */
function findRowsToKeep(rows: Element[]): Element[] {
  /** For each row, the longest sorted group that ends with the row. */
  const sortedGroups: Element[][] = [];
  for (const row of rows) {
    // A row can extend a group if the row belongs after the group's last row.
    const extendableGroups = sortedGroups.filter((group) => getCorrectIndex(group.at(-1)) < getCorrectIndex(row));
    sortedGroups.push([...findLongest(extendableGroups), row]);
  }
  return findLongest(sortedGroups);
}

const findLongest = (groups: Element[][]) =>
  groups.reduce((longest, group) => (group.length > longest.length ? group : longest), []);
