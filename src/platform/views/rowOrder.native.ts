/** A phone reads by what it sees. */
export function setRowOrder(_row: unknown, _index: number): void {}
