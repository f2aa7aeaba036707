/** The index that each row should have in the DOM. */
const correctIndexes = new WeakMap<Element, number>();
const unsortedLists = new Set<Element>();

/**
 * Lists reuse elements, so the order in the DOM can differ from the order on the screen. Screen readers and the Tab key
 * follow the DOM, so the rows are sorted after all of them have a new index.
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
  const rowsToKeep = findRowsToKeep(rows);
  const rowsToMove = rows.filter((row) => !rowsToKeep.includes(row));
  const sortedRows = [...rowsToKeep];
  for (const row of rowsToMove) {
    const nextRow = sortedRows.find((sortedRow) => getCorrectIndex(sortedRow) > getCorrectIndex(row));
    const newIndex = nextRow ? sortedRows.indexOf(nextRow) : sortedRows.length;
    // Insert the row before `nextRow`, both in the DOM and in `sortedRows`.
    list.insertBefore(row, nextRow ?? null);
    sortedRows.splice(newIndex, 0, row);
  }
}

/** Returns as many rows as possible that are already in the right order: the longest increasing subsequence. */
function findRowsToKeep(rows: Element[]): Element[] {
  /** For each row, the longest increasing subsequence that ends with this row. */
  const subsequences: Element[][] = [];
  for (const row of rows) {
    const canContinueWithRow = (subsequence: Element[]) => getCorrectIndex(subsequence.at(-1)) < getCorrectIndex(row);
    const continuedSubsequence = findLongest(subsequences.filter(canContinueWithRow));
    subsequences.push([...continuedSubsequence, row]);
  }
  return findLongest(subsequences);
}

/** Returns an empty list if there are no subsequences. */
const findLongest = (subsequences: Element[][]) =>
  subsequences.reduce((longest, subsequence) => (subsequence.length > longest.length ? subsequence : longest), []);
