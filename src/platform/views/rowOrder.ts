const places = new WeakMap<Element, number>();
const unsorted = new Set<Element>();

/**
 * Notes a list's row. A list uses its rows again, so they stand in the page, and would be read, in the order in which
 * they were first drawn: once all rows have their new places, they are put in order.
 */
export function setRowOrder(row: unknown, index: number): void {
  if (!(row instanceof HTMLElement) || !row.parentElement) return;
  places.set(row, index);
  if (!unsorted.size) queueMicrotask(sortAll);
  unsorted.add(row.parentElement);
}

function sortAll() {
  for (const list of unsorted) sort(list);
  unsorted.clear();
}

const placeOf = (row?: Element) => (row && places.get(row)) ?? -1;

/** Moves as few as possible: a moved row loses the focus, and the screen reader its place. */
function sort(list: Element) {
  const rows = [...list.children];
  const inOrder = longestRun(rows);
  for (const row of rows) {
    if (inOrder.includes(row)) continue;
    const next = inOrder.findIndex((other) => placeOf(other) > placeOf(row));
    list.insertBefore(row, inOrder[next] ?? null);
    inOrder.splice(next < 0 ? inOrder.length : next, 0, row);
  }
}

function longestRun(rows: Element[]): Element[] {
  const runs: Element[][] = [];
  for (const row of rows) {
    runs.push([...longest(runs.filter((run) => placeOf(run.at(-1)) < placeOf(row))), row]);
  }
  return longest(runs);
}

const longest = (runs: Element[][]) => runs.reduce((best, run) => (run.length > best.length ? run : best), []);
