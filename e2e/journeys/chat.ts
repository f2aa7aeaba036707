import { deepEqual, ok } from 'node:assert/strict';

import type { Journey } from '../journey.ts';
import { joined, until } from '../steps/waiting.ts';

/** Texts and photos go both ways, each once and in order; also after a reload and after a cut connection. */
export async function travel({ page, start, control, picture }: Journey) {
  const account = await control.newAccount();
  const { token } = account.records.own;
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const clinicWrites = (text: string) => control.post(`/records/${token}/messages`, { text });
  const chat = page.getByRole('log');
  const card = page.getByRole('button', { name: /— Liza.*•/ });
  const openInbox = () => page.getByRole('tab', { name: /Messages/ }).click();
  const showsInOrder = async (...texts: string[]) => {
    for (const text of texts) await chat.getByText(text, { exact: true }).waitFor();
    const tops = await Promise.all(
      texts.map(async (text) => (await chat.getByText(text, { exact: true }).boundingBox())?.y ?? 0),
    );
    deepEqual(
      tops,
      tops.toSorted((one, other) => one - other),
    );
  };
  const hasPictures = (count: number) =>
    page.waitForFunction(
      `[...document.querySelectorAll('[aria-label="Open picture"] img')].filter((one) => one.naturalWidth).length >= ${count}`,
    );

  await control.post(`/records/${token}/messages/invite`);
  await page.context().grantPermissions(['camera', 'microphone']);
  await start(account);
  await openInbox();
  await card.getByText(/invited you/).waitFor();
  await joined(control, token);
  await clinicWrites('Please send a photo of your readings.');
  await card.getByText('1', { exact: true }).waitFor();
  await picture('1-inbox');

  await card.click();
  await page.getByLabel('Message', { exact: true }).fill('Here they are.');
  await picture('2-chat');
  await press('Attach a file');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photos')]);
  await chooser.setFiles(`${import.meta.dirname}/../../sandbox/samples/photo.jpg`);
  await page.getByRole('button', { name: 'remove' }).waitFor();
  await picture('3-attached');
  await press('Send');
  await chat.getByText('Here they are.').waitFor();
  await control.post(`/records/${token}/files`, { kind: 'photo' });
  await page.getByLabel('Message', { exact: true }).fill('Thank you!');
  await press('Send');
  await hasPictures(2);
  await showsInOrder('Here they are.', 'Thank you!');
  await picture('4-photos');

  // It waits for the photo before it.
  await until('the clinic has the words', async () => {
    const [newest] = await control.get<{ msg?: string }[]>(`/records/${token}/messages`);
    return newest?.msg === 'Thank you!';
  });
  await control.post('/socket/cut');
  await page.getByRole('status').getByText('NO CONNECTION').last().waitFor();
  await clinicWrites('Written meanwhile');
  await control.delete('/socket/cut');
  await joined(control, token);
  await press('Back');
  await card.getByText('Thank you!').or(card.getByText('Written meanwhile')).waitFor();
  await card.getByText('1', { exact: true }).waitFor({ state: 'detached' });
  await card.click();
  await showsInOrder('Thank you!', 'Written meanwhile');

  await page.reload();
  await openInbox();
  await card.click();
  await showsInOrder('Here they are.', 'Thank you!', 'Written meanwhile');
  await hasPictures(2);

  await joined(control, token);
  await clinicWrites('Have you slept well?');
  await page.locator('[aria-live=polite]').getByText("Villareal's Virtual Secretary: Have you slept well?").waitFor();

  // The oldest of the first page stays where it is while the page before it comes in above.
  await control.post(`/records/${token}/messages/history`, { count: 30 });
  await page.waitForTimeout(3500);
  await control.fault({ path: '/api/messages/combined', delay: 1500 });
  const older = page.waitForResponse(/lasttimestamp/);
  const scroller = chat.locator('[tabindex="0"]').first();
  await chat.hover();
  while (await scroller.evaluate(({ scrollTop }) => scrollTop > 0)) {
    await page.mouse.wheel(0, -500);
    await page.waitForTimeout(30);
  }
  const bubbles = await chat
    .getByTestId('bubble')
    .evaluateAll((all) => all.map((one) => ({ words: one.textContent, top: one.getBoundingClientRect().top })));
  deepEqual(
    bubbles,
    bubbles.toSorted((one, other) => one.top - other.top),
    'The page, as a screen reader reads it, has another order than the screen.',
  );
  const [topOfOldest = { words: '', top: 0 }] = bubbles;
  await older;
  await page.waitForTimeout(500);
  const tops = await chat
    .getByTestId('bubble')
    .filter({ hasText: topOfOldest.words })
    .evaluateAll((bubbles) => bubbles.map((one) => one.getBoundingClientRect().top));
  ok(
    tops.some((top) => Math.abs(top - topOfOldest.top) < 50),
    `It stood at ${topOfOldest.top}, and now at ${tops}.`,
  );
  await page.mouse.wheel(0, -300);
  await picture('5-older');
}
