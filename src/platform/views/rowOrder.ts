/** The index that each row should have in the DOM. */
const correctIndexes = new WeakMap<Element, number>();
const unsortedLists = new Set<Element>();

/**
 * Sets the index of a row. Once all rows have their new index, their elements are sorted. Lists reuse elements, so the
 * order in the DOM can differ from the order on the screen. Screen readers and the Tab key follow the DOM.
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

/** Returns -1 for an element that has no index, so that it comes first. */
const getCorrectIndex = (row?: Element) => (row && correctIndexes.get(row)) ?? -1;

/** Moves as few rows as possible, because a moved row loses the focus and the position of the screen reader. */
function sortRows(list: Element) {
  const rows = [...list.children];
  // The rows in the right order. The loop adds each other row to this array, and moves its element in the DOM.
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
 * Returns the rows that can stay in place, so that as few other rows as possible have to move. This is the longest
 * increasing subsequence: for the row indexes 1, 5, 2, 3, the rows 1, 2 and 3.
 */
function findRowsToKeep(rows: Element[]): Element[] {
  /** For each row, the longest sorted group that ends with this row. */
  const sortedGroups: Element[][] = [];
  for (const row of rows) {
    // The row can extend a group if it belongs after the last row of the group.
    const extendableGroups = sortedGroups.filter((group) => getCorrectIndex(group.at(-1)) < getCorrectIndex(row));
    sortedGroups.push([...findLongest(extendableGroups), row]);
  }
  return findLongest(sortedGroups);
}

const findLongest = (groups: Element[][]) =>
  groups.reduce((longest, group) => (group.length > longest.length ? group : longest), []);
