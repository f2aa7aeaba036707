/** Screen readers on phones read rows in the order on the screen. */
export function setRowOrder(_row: unknown, _index: number): void {}
