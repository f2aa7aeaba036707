/*
 * Plays both ends of one conversation: the patient acts in the page, and the clinic writes through
 * the sandbox to the same record. The steps share that conversation, so later checks rely on texts
 * sent earlier. Order is judged by where messages stand on the screen, not by what the server
 * returns. Before the clinic writes, the journey waits for the app's socket, except where it has
 * cut the connection on purpose.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';
import { waitForPageCondition, waitForSandboxCondition, waitForSocket } from '../steps/waiting.ts';

/**
 * A patient and a clinic exchange messages and photos. All of them arrive once and in the right order, even if the
 * connection is interrupted.
 */
export default async function chatWithClinic(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, pickFile } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  const sendFromClinic = (text: string) => sandbox.post(`/records/${recordToken}/messages`, { text });

  const openInbox = () => page.getByRole('tab', { name: /Messages/ }).click();
  // Locators are looked up at each use, so they can be defined before the app is open and still
  // work after the reload.
  const inboxCard = page.getByRole('button', { name: /— Liza.*•/ });
  // `exact` keeps other texts on the card that merely contain a 1, such as a time, from passing as
  // the count.
  const unreadCount = inboxCard.getByText('1', { exact: true });
  const chat = page.getByRole('log');
  const messageField = page.getByLabel('Message', { exact: true });
  const messageBubbles = chat.getByTestId('bubble');

  // Expects the texts from top to bottom and compares their vertical positions with a sorted copy.
  // Positions 120 and 300 pass, while 300 and 120 fail. A text that appears twice fails too,
  // because `waitFor` accepts a single match. The positions are read one by one, so the chat
  // shouldn't scroll meanwhile.
  const checkMessageOrder = async (...texts: string[]) => {
    const positions: number[] = [];
    for (const text of texts) {
      const message = chat.getByText(text, { exact: true });
      await message.waitFor();
      const box = await message.boundingBox();
      positions.push(box?.y ?? 0);
    }
    const sortedPositions = positions.toSorted((a, b) => a - b);
    assert.deepEqual(
      positions,
      sortedPositions,
      `The chat shows these messages in another order: ${texts.join(' | ')}`,
    );
  };
  const waitForBothPhotos = () =>
    waitForPageCondition(page, 'the chat shows 2 photos', () => {
      // Runs inside the page, so it can't use variables from this file. `naturalWidth` is 0 until
      // a picture has loaded, which leaves out empty frames.
      const photos = document.querySelectorAll<HTMLImageElement>('[aria-label="Open picture"] img');
      const loadedPhotos = [...photos].filter(({ naturalWidth }) => naturalWidth);
      return loadedPhotos.length >= 2;
    });
  /** Scrolls up to the oldest loaded message. Returns the text and the position of each loaded message. */
  const scrollToOldestMessage = async () => {
    const scrollView = chat.locator('[tabindex="0"]').first();
    await chat.hover();
    // Each turn scrolls up by 500 pixels: from 1200 to 700, 200 and 0. The pause is needed because
    // `wheel` returns before the page has scrolled.
    while (await scrollView.evaluate(({ scrollTop }) => scrollTop > 0)) {
      await page.mouse.wheel(0, -500);
      await page.waitForTimeout(30);
    }
    // Reads the bubbles in a single call, so their positions belong to the same moment. The result
    // is in document order.
    return messageBubbles.evaluateAll((elements) =>
      elements.map((element) => ({ text: element.textContent, top: element.getBoundingClientRect().top })),
    );
  };

  beginStep('The clinic invites the patient to the chat and writes a message, which the inbox shows as unread');
  await sandbox.post(`/records/${recordToken}/messages/invite`);
  await page.context().grantPermissions(['camera', 'microphone']);
  await startSignedIn(account);
  await openInbox();
  await inboxCard.getByText(/invited you/).waitFor();
  await waitForSocket(sandbox, recordToken);
  await sendFromClinic('Please send a photo of your readings.');
  await unreadCount.waitFor();
  await takeScreenshot('1-inbox');

  beginStep('The patient sends a photo, the clinic sends another one, and the patient says thanks');
  await inboxCard.click();
  await messageField.fill('Here they are.');
  await takeScreenshot('2-chat');
  await press('Attach a file');
  await pickFile('Photos', 'sandbox/samples/photo.jpg');
  await page.getByRole('button', { name: 'remove' }).waitFor();
  await takeScreenshot('3-attached');
  await press('Send');
  await chat.getByText('Here they are.').waitFor();
  await sendFile(sandbox, recordToken, 'photo');
  await messageField.fill('Thank you!');
  await press('Send');
  await waitForBothPhotos();
  await checkMessageOrder('Here they are.', 'Thank you!');
  await takeScreenshot('4-photos');
  // The app sends "Thank you!" after the photo, so the clinic then also has the photo.
  await waitForSandboxCondition('the clinic has received "Thank you!"', async () => {
    // The list starts with the newest message. While it is empty, the condition is false and the
    // wait goes on.
    const [newestMessage] = await sandbox.get<{ msg?: string }[]>(`/records/${recordToken}/messages`);
    return newestMessage?.msg === 'Thank you!';
  });

  beginStep('The connection drops while the clinic writes, and the message arrives when the connection is back');
  await sandbox.post('/socket/cut');
  await page.getByRole('status').getByText('NO CONNECTION').last().waitFor();
  // Sent while the socket is cut, so the app has to catch up on it after reconnecting.
  await sendFromClinic('Written meanwhile');
  await sandbox.delete('/socket/cut');
  await waitForSocket(sandbox, recordToken);
  await press('Back');
  // The card shows the latest message the inbox knows, and either text is fine at this point.
  await inboxCard.getByText('Thank you!').or(inboxCard.getByText('Written meanwhile')).waitFor();
  await unreadCount.waitFor({ state: 'detached' });
  await inboxCard.click();
  await checkMessageOrder('Thank you!', 'Written meanwhile');

  beginStep('After a restart of the app, the chat still contains all messages and photos');
  await page.reload();
  await openInbox();
  await inboxCard.click();
  await checkMessageOrder('Here they are.', 'Thank you!', 'Written meanwhile');
  await waitForBothPhotos();

  beginStep('A screen reader announces a new message');
  await waitForSocket(sandbox, recordToken);
  await sendFromClinic('Have you slept well?');
  const announcement = page.locator('[aria-live=polite]');
  await announcement.getByText("Villareal's Virtual Secretary: Have you slept well?").waitFor();

  beginStep('The patient scrolls up to the oldest loaded message, and the app requests older ones');
  await sandbox.post(`/records/${recordToken}/messages/history`, { count: 30 });
  // `addFault` delays the next request, so let the app fetch the newest messages first.
  await page.waitForTimeout(3500);
  // The delay holds back the older messages, so that the positions can be read before anything is
  // added above.
  await sandbox.addFault({ path: '/api/messages/combined', delay: 1500 });
  // Scrolling triggers the request, so the wait for the response has to start along with it and
  // not afterwards.
  const [loadedMessages] = await Promise.all([scrollToOldestMessage(), page.waitForResponse(/lasttimestamp/)]);

  beginStep('The messages have the same order for a screen reader as on the screen');
  // A screen reader follows the document order, which can differ from the layout. Sorting by
  // position must therefore change nothing.
  const visibleOrder = loadedMessages.toSorted((a, b) => a.top - b.top);
  assert.deepEqual(loadedMessages, visibleOrder);

  beginStep('While older messages are added above, the oldest loaded message stays at its position');
  const [oldestMessage = { text: '', top: 0 }] = loadedMessages;
  await page.waitForTimeout(500);
  const newPositions = await messageBubbles
    .filter({ hasText: oldestMessage.text })
    .evaluateAll((elements) => elements.map((element) => element.getBoundingClientRect().top));
  // Several bubbles may contain the text, so one that stayed is enough. A shift from 90 to 112
  // passes, and one from 90 to 900 fails.
  const hasStayed = newPositions.some((top) => Math.abs(top - oldestMessage.top) < 50);
  assert.ok(hasStayed, `The message has moved from ${oldestMessage.top} to ${newPositions}.`);
  await page.mouse.wheel(0, -300);
  await takeScreenshot('5-older');
}
