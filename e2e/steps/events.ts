import type { Page } from 'playwright-core';

/**
 * Runs an action that causes an event, such as a download, and returns the event:
 * `runAndWaitForEvent(page.waitForEvent('download'), () => press('Save'))`.
 */
export async function runAndWaitForEvent<Result>(
  event: Promise<Result>,
  action: () => Promise<unknown>,
): Promise<Result> {
  // If the action fails, nothing awaits the event. Without this handler, the event's timeout would end the process.
  event.catch(() => undefined);
  await action();
  return event;
}

/** Runs an action that sends a POST request to the endpoint. Returns the body of the successful response. */
export async function runAndWaitForResponse<ResponseBody>(
  page: Page,
  endpoint: string,
  action: () => Promise<unknown>,
): Promise<ResponseBody> {
  const responseEvent = page.waitForResponse(
    (response) => response.request().method() === 'POST' && response.url().endsWith(endpoint) && response.ok(),
  );
  const response = await runAndWaitForEvent(responseEvent, action);
  return response.json();
}

/** Runs an action that opens a new browser tab. Returns the page in that tab. */
export const openBrowserTab = (page: Page, action: () => Promise<unknown>): Promise<Page> =>
  runAndWaitForEvent(page.context().waitForEvent('page'), action);
