import type { Page } from 'playwright-core';

/**
 * Does something that causes an event, such as a download, and returns the event. Create the event's promise before the
 * action: `triggerEvent(page.waitForEvent('download'), () => press('Save'))`.
 */
export async function triggerEvent<Result>(event: Promise<Result>, action: () => Promise<unknown>): Promise<Result> {
  // If the action fails, nothing awaits the event any more. Without a handler, its timeout would end the whole process.
  event.catch(() => undefined);
  await action();
  return event;
}

/** Does something that sends a POST request to the endpoint, and returns the body of the successful response. */
export async function getResponse<ResponseBody>(
  page: Page,
  endpoint: string,
  action: () => Promise<unknown>,
): Promise<ResponseBody> {
  const responseEvent = page.waitForResponse(
    (response) => response.request().method() === 'POST' && response.url().endsWith(endpoint) && response.ok(),
  );
  const response = await triggerEvent(responseEvent, action);
  return response.json();
}

/** Does something that opens a new browser tab, and returns the page in that tab. */
export const openBrowserTab = (page: Page, action: () => Promise<unknown>): Promise<Page> =>
  triggerEvent(page.context().waitForEvent('page'), action);
