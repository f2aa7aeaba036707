/** A phone reads by what it sees. */
export function placeRow(_row: unknown, _index: number): void {}
