const lastOf = new Map<string, Promise<unknown>>();

/** One request for a thing after the other, so that none overtakes another: the last one holds. */
export function inTurn<Answer>(thing: string, request: () => Promise<Answer>): Promise<Answer> {
  const turn = (lastOf.get(thing) ?? Promise.resolve()).then(request, request);
  lastOf.set(thing, turn);
  return turn;
}
