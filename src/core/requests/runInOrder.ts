const latestRequests = new Map<string, Promise<unknown>>();

/**
 * Starts a request when the previous request with the same key has finished. So the back end receives the patient's
 * changes in order, and the latest change wins.
 */
export function runInOrder<Result>(key: string, sendRequest: () => Promise<Result>): Promise<Result> {
  const previousRequest = latestRequests.get(key) ?? Promise.resolve();
  const request = previousRequest.then(sendRequest, sendRequest);
  latestRequests.set(key, request);
  return request;
}
