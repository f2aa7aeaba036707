const lastOf = new Map<string, Promise<unknown>>();

/** One request for a thing after the other, so that none overtakes another: the last one holds. */
export function runInOrder<Answer>(key: string, request: () => Promise<Answer>): Promise<Answer> {
  const turn = (lastOf.get(key) ?? Promise.resolve()).then(request, request);
  lastOf.set(key, turn);
  return turn;
}
